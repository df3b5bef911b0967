// Runs as a worker: writing a long spreadsheet would keep everybody else waiting. The rows come in parts, then null.
import { parentPort } from 'node:worker_threads'
import writeXlsxFile from 'write-excel-file/node'

/** @type {import('./spreadsheet').Cell[][]} */
const rows = []
parentPort?.on('message', async (part) => {
  if (part) return rows.push(...part)
  const heads = (rows[0] ?? []).map((value) => ({ value, fontWeight: /** @type {const} */ ('bold') }))
  const columns = heads.map(() => ({ width: 20 }))
  const sheet = [heads, ...rows.slice(1)]
  parentPort?.postMessage(await writeXlsxFile(sheet, { stickyRowsCount: 1, columns }).toBuffer())
  parentPort?.close()
})
