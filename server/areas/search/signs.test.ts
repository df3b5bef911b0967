/*
 * Checks that the searchable lists find special signs and both letter cases. For each entry in the
 * table, the test writes one text into the named column and then asks the matching operation for
 * pieces of it. The sample data supplies the rows, and one login supplies the token and place for
 * the requests.
 */
import { afterAll, expect, test } from 'vitest'
import type { OperationName } from '../../../src/service/operations'
import { SAMPLE_PASSWORD } from '../../testing/sampleFolder'
import { startTestService } from '../../testing/testService'

const { call, send, db, close } = await startTestService({ sample: true })
afterAll(close)

const { data } = await call('userPasswordLogin', { mobile: '13800000003', password: SAMPLE_PASSWORD })
const { token, record_cid: company_id, record_pid: project_id } = data.userinfo

const TEXT = 'Φ25 Ⅱ标段 Ⓐ轴 YJV'
/**
 * yjv is the one word not written as in TEXT; it checks that case is ignored.
 */
const words = ['Φ25', 'Ⅱ标段', 'Ⓐ轴', 'YJV', 'yjv']

/** The column that a list is searched in, and how the list is asked for. */
const lists: [string, OperationName, Record<string, string | number>][] = [
  ['tasks.task_title', 'taskList', { type: 0, status: '' }],
  ['work_logs.content', 'getLogList', { type: 1 }],
  ['notices.title', 'getProjectMessageList', {}],
  ['messages.text', 'getTypeList', { type: db.get<{ kind: number }>('select kind from messages')!.kind }],
  ['reminders.name', 'getRemindList', { status: 0 }],
  ['reports.title', 'getReportList', { status: 2 }],
  ['ledgers.title', 'getEmploymentLedger', {}],
  ['inquiries.content', 'getCompareList', {}],
  ['purchase_items.title', 'getPurchaseFormList', {}],
  ['drive_items.name', 'dish_list', { types: 0 }],
  ['approval_applications.words', 'getExamineList', { type: 0 }],
  ['projects.project_name', 'getAllProjectList', {}],
  ['form_records.name', 'getDelList', {}],
]

test.each(lists)('%s finds signs and letters, however they are written', async (place, list, params) => {
  const [table, column] = place.split('.')
  // getDelList is about deleted records, so the rows must first count as deleted.
  if (table === 'form_records') db.run('update form_records set deleted_at = 4e9')
  // There is no where clause, so whichever rows the list shows carry the text. Table and column
  // names can't be bound as parameters, hence the template.
  db.run(`update ${table} set ${column} = ?`, TEXT)
  const found = async (word: string) => {
    const query = { company_id, project_id, page: 1, pagesize: 5, ...params }
    // The keyword is sent under three names, so that one request shape serves operations that read
    // different ones.
    const reply = await send(list, { ...query, keyword: word, keywords: word, name: word }, token)
    const { data, list: entries } = reply.data as { data?: unknown[]; list?: { data: unknown[] } }
    return (data ?? entries!.data).length > 0
  }
  // Φ26 differs from a word present by its last digit; it would expose a list that ignores the
  // keyword or matches it loosely.
  expect(await Promise.all([...words, 'Φ26'].map(found))).toEqual([...words.map(() => true), false])
})
