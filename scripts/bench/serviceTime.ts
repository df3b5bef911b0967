/*
 * Times everyday calls against a service whose database has been filled with large amounts of
 * data. A table describes the calls; each of its lines is sent repeatedly, for changing books or
 * for one long ledger, and the median becomes a figure beside its budget. Filling comes first, as
 * it yields the books, the ledger and the folder from which the parameters are made. Signing in
 * follows, then the calls run strictly in turn, and the memory is read at the end.
 */
import { execFileSync } from 'node:child_process'
import { join } from 'node:path'
import { Database } from '../../server/core/database'
import { manyApplications } from '../../server/areas/approvals/samples/manyApplications'
import { manyFiles } from '../../server/areas/drive/samples/manyFiles'
import { manyMessages } from '../../server/areas/messages/manyMessages'
import { longStock } from '../../server/areas/materials/stock/longStock'
import { manyTasks } from '../../server/areas/tasks/manyTasks'
import { longLedger, manyRecords, type Book } from '../../server/sample/manyRecords'
import type { ApiReply } from '../../src/service/reply'
import { operations, type OperationName } from '../../src/service/operations'
import { startService } from '../../tests/service'
import { signInUser } from '../../tests/session'
import type { Figure } from './figure'

/**
 * One kind of call to measure. Its parameters are a function, since books and folder exist only
 * once the database is filled, long after this table is built.
 */
interface Line {
  what: string
  /** In milliseconds, at the median. */
  budget: number
  /**
   * Looked up in `operations` for the method and path, so the benchmark calls what the client
   * calls.
   */
  operation: OperationName
  /** Of the long ledger, in place of a book. */
  ofLedger?: boolean
  /** For one of the books, another one at each call. */
  params: (book: Book, folder: number) => Record<string, string | number>
}

const onPage = { page: 1, pagesize: 15, order_key: 'updatetime', order_val: 'desc' }
/**
 * Project 0 asks for all project departments, where a project's id asks for one.
 */
const everywhere = { ...onPage, project_id: 0 }

/** One line for each figure. What another area needs for its own is filled in below, beside the books. */
const lines: Line[] = [
  { what: 'open a record', budget: 5, operation: 'getFormDetails', params: ({ newest }) => ({ id: newest }) },
  { what: 'save a record', budget: 20, operation: 'saveForm', params: ({ newest }) => ({ id: newest }) },
  {
    what: 'first page of a book',
    budget: 10,
    operation: 'getFormList',
    params: ({ title, project_id }) => ({ ...onPage, title, project_id }),
  },
  {
    what: 'a title in all project departments, with totals',
    budget: 50,
    operation: 'getFormList',
    params: ({ title }) => ({ ...everywhere, title, group_sum_type: 1 }),
  },
  {
    what: 'the latest record of each kind in a book',
    budget: 10,
    operation: 'getFormList',
    params: ({ title, project_id }) => ({ ...onPage, title, project_id, is_distinct: 1 }),
  },
  {
    what: 'a word in the records of a title',
    budget: 50,
    operation: 'getFormList',
    params: ({ title }) => ({ ...everywhere, title, keyword: '主题 9' }),
  },
  ...['主题', '题 997', '没有'].map((keywords) => ({
    what: `search the whole company for ${keywords}`,
    budget: 50,
    operation: 'searchAllDate' as const,
    // The book is ignored, so all calls of such a line are the same.
    params: () => ({ project_id: 0, type: 0, page: 1, pagesize: 20, keywords }),
  })),
  {
    what: 'first page and sums of a ledger with 10,000 entries',
    budget: 50,
    ofLedger: true,
    operation: 'getFormList',
    // Leaves out the order of `onPage`, since this list is sorted by the amount column `ext3`
    // through `ext_select`, which travels as JSON text.
    params: ({ title, project_id }) => ({
      title,
      project_id,
      page: 1,
      pagesize: 15,
      group_sum_type: 3,
      ext_select: JSON.stringify([{ field: 'ext3', type: 'sort', val: 'desc' }]),
    }),
  },
  {
    what: 'the same ledger by categories',
    budget: 50,
    ofLedger: true,
    operation: 'getIncomeExpend',
    // This operation takes the project's id under the name `product_id`.
    params: ({ project_id }) => ({ product_id: project_id, search_type: 0 }),
  },
  {
    what: 'a stock of 500 materials with 100,000 entries',
    budget: 20,
    ofLedger: true,
    operation: 'kc_list',
    // Marked as of the ledger because the long stock is put into the ledger's project; another
    // project would not have these entries.
    params: ({ project_id }) => ({ project_id }),
  },
  {
    what: 'what waits for an approver, among 100,000 applications',
    budget: 20,
    operation: 'getExamineList',
    params: () => ({ project_id: '', type: 0 }),
  },
  {
    what: 'the open ones of 100,000 tasks that somebody has handed out',
    budget: 30,
    operation: 'taskList',
    params: () => ({ project_id: '', type: 3, status: '0,1,2', page: 1, pagesize: 10 }),
  },
  {
    what: 'the message tab of somebody with 100,000 messages',
    budget: 20,
    operation: 'getMessageList',
    params: () => ({ page: 1, pagesize: 10 }),
  },
  {
    what: 'how many of them are unread',
    budget: 5,
    operation: 'getUnFinishCount',
    params: ({ project_id }) => ({ project_id }),
  },
  ...['', 'nameDesc'].map((orderby) => ({
    what: `a drive folder of 10,000 files among 1,000,000${orderby && ', by name'}`,
    budget: 20,
    operation: 'dish_list' as const,
    // The folder is the one that `manyFiles` returns. An empty `orderby` also leaves the line's
    // name as it is, while `nameDesc` adds ", by name" to it.
    params: (_: Book, parent_id: number) => ({ parent_id, types: '1,2', page: 1, pagesize: 100, orderby }),
  })),
  { what: 'how full the drive is', budget: 20, operation: 'qvBankInfo', params: () => ({}) },
]

/**
 * An even number, so `times[20]` of the sorted times is the upper of the two in the middle.
 */
const CALLS = 40

/** How long the service takes for what people do most in a company with a million records, and the memory it needs. */
export async function serviceTime(): Promise<Figure[]> {
  const service = await startService()
  try {
    const { mobile } = service.accounts[0]!
    const db = new Database(join(service.dataFolder, 'service.db'))
    // The long lists of applications, tasks, messages and files are made for this user, who also
    // sends the calls. The company is renamed to `company_id`, the name under which the parameters
    // carry it.
    const { id, company_id } = db.get<{ id: number; company_id: number }>(
      'select id, record_cid as company_id from users where mobile = ?',
      mobile,
    )!
    const books = manyRecords(db, company_id)
    const ledger = longLedger(db, company_id)
    // Needs the ledger's project, so it follows `longLedger`.
    longStock(db, company_id, ledger.project_id)
    manyApplications(db, company_id, id)
    manyTasks(db, company_id, id)
    manyMessages(db, company_id, id)
    const folder = manyFiles(db, company_id, id)
    db.close()
    // After the filling, during which the service would close an idle connection unheard.
    const { token } = await signInUser(service.url, mobile, service.password)

    async function timeOf({ what, operation, params }: Line, book: Book) {
      const { method, path } = operations[operation]
      // The company goes into each call, and the line's own parameters come after it, so they
      // would win if they named it, too. Numbers become text here.
      const values = new URLSearchParams(
        Object.entries({ company_id, ...params(book, folder) }).map(([name, value]) => [name, String(value)]),
      )
      // The clock runs from sending until the reply is parsed; making the parameters isn't
      // counted.
      const start = performance.now()
      const response = await (method === 'GET'
        ? fetch(`${service.url}${path}?token=${token}&${values}`)
        : fetch(`${service.url}${path}?token=${token}`, { method, body: values }))
      const { code, msg } = (await response.json()) as ApiReply
      // A refusal is quick, so it must stop the benchmark rather than lower the median.
      if (code !== 1) throw new Error(`${what}: ${msg}`)
      return performance.now() - start
    }

    const figures: Figure[] = []
    for (const line of lines) {
      const times: number[] = []
      for (let call = 0; call < CALLS; call++) {
        // A ledger line repeats the same ledger. Other lines jump through the books: with 1,000 of
        // them the places are 0, 919, 838 and so on, so neighbouring calls don't ask for the same
        // records.
        times.push(await timeOf(line, line.ofLedger ? ledger : books[(call * 7919) % books.length]!))
      }
      times.sort((one, other) => one - other)
      figures.push({ name: line.what, value: times[CALLS / 2]!, unit: 'ms', budget: line.budget })
    }
    // Read after the last call and before the service stops, so it shows what the process holds
    // after all this work.
    const memory = memoryOf(service.processId)
    return [...figures, { name: 'memory of the service', value: memory, unit: 'MB', budget: 300 }]
  } finally {
    await service.stop()
  }
}

/**
 * `ps` gives the resident memory in KB, without a heading because of the `=`: 307200 becomes 300
 * MB, which just meets the budget.
 */
function memoryOf(processId: number) {
  return Number(execFileSync('ps', ['-o', 'rss=', '-p', String(processId)], { encoding: 'utf8' })) / 1024
}
