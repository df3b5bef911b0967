/*
 * Sends rows to a worker in parts, then null as the end mark, and waits for the one message that
 * brings the finished file.
 */
import { once } from 'node:events'
import { setImmediate } from 'node:timers/promises'
import { Worker } from 'node:worker_threads'

export type Cell = string | number | undefined

const PART = 500

/** Rows, of which the first is the heading, as a file for spreadsheet programs. */
export async function spreadsheetOf(rows: Iterable<Cell[]>): Promise<Buffer> {
  const worker = new Worker(new URL('./writeSpreadsheet.js', import.meta.url))
  // Listens before anything is posted; an error in the worker rejects this promise too.
  const written = once(worker, 'message') as Promise<[Uint8Array]>
  let part: Cell[][] = []
  for (const row of rows) {
    part.push(row)
    if (part.length < PART) continue
    worker.postMessage(part)
    part = []
    // Lets other requests run between parts.
    await setImmediate()
  }
  // The remainder, perhaps empty: 1200 rows go as 500, 500 and 200.
  worker.postMessage(part)
  worker.postMessage(null)
  const [content] = await written
  return Buffer.from(content)
}
