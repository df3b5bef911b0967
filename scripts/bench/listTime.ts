/*
 * Fills a service with many record books, asks for the first page of one book after another, and
 * reports the median, the slowest call and the memory of the process. The database is closed
 * before the calls begin, and the memory is read before the service stops.
 */
import { execFileSync } from 'node:child_process'
import { join } from 'node:path'
import { Database } from '../../server/core/database'
import { manyRecords } from '../../server/sample/manyRecords'
import type { ApiReply, PagedList } from '../../src/service/reply'
import { startService } from '../../tests/service'
import { signInUser } from '../../tests/session'
import type { Figure } from './figure'

const BOOKS = 1000
const RECORDS_IN_BOOK = 1000
const CALLS = 300

/** How long the service takes for the first page of a book among a million records, and the memory it needs. */
export async function listTime(): Promise<Figure[]> {
  const service = await startService()
  try {
    const { token, record_cid } = await signInUser(service.url, service.accounts[0]!.mobile, service.password)
    const db = new Database(join(service.dataFolder, 'service.db'))
    const books = manyRecords(db, Number(record_cid), BOOKS, RECORDS_IN_BOOK)
    db.close()

    const times: number[] = []
    for (let call = 0; call < CALLS; call++) {
      // Jumps through the books, so that neighbouring calls don't profit from the same records.
      // With 1,000 books the places are 0, 919, 838 and so on; as 7919 shares no factor with
      // 1,000, the 300 calls meet 300 different books.
      const { title, project_id } = books[(call * 7919) % books.length]!
      const query = new URLSearchParams({
        token,
        title,
        company_id: String(record_cid),
        project_id: String(project_id),
        pagesize: '15',
        order_key: 'updatetime',
        order_val: 'desc',
      })
      const start = performance.now()
      const response = await fetch(`${service.url}/api/form/get_list?${query}`)
      const { code, msg, data } = (await response.json()) as ApiReply<PagedList<unknown>>
      // The time includes reading and parsing the reply, but not the check below.
      times.push(performance.now() - start)
      // A short or refused list would be faster than a whole one and spoil the figure.
      if (code !== 1 || data.total !== RECORDS_IN_BOOK || data.data.length !== 15) {
        throw new Error(`The list of ${title} isn't whole: ${msg}`)
      }
    }
    times.sort((one, other) => one - other)
    return [
      { name: 'first page of a book, at the median', value: times[CALLS / 2]!, unit: 'ms', budget: 20 },
      { name: 'the slowest of them', value: times.at(-1)!, unit: 'ms' },
      { name: 'memory of the service', value: memoryOf(service.processId), unit: 'MB', budget: 300 },
    ]
  } finally {
    await service.stop()
  }
}

/**
 * `rss=` prints the number without a heading, in KB: 204800 becomes 200 MB.
 */
function memoryOf(processId: number) {
  return Number(execFileSync('ps', ['-o', 'rss=', '-p', String(processId)], { encoding: 'utf8' })) / 1024
}
