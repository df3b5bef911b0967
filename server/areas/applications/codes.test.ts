/*
 * Checks by trying them which operations each stored code opens on three applications, and what
 * stays open once no rights are stored. A function for each application makes a fresh record as
 * the boss and returns named attempts; `opened` runs them and joins the names of those answered
 * with code 1. Both tests share one database. The second deletes all stored rights, so it has to
 * come last: the first edits rights of 'other', which works only on rows that exist.
 */
import type { FormName } from '../forms/templates'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { startTestRecords, type Who } from '../../testing/testRecords'

let books: Awaited<ReturnType<typeof startTestRecords>>
beforeAll(async () => {
  books = await startTestRecords()
})
afterAll(() => books.close())

type Doors = Record<string, () => Promise<{ code: number }>>

/** What somebody can do with a new record of an application; each is tried in this order. */
async function formDoors(who: Who, title: FormName, project_id: number): Promise<Doors> {
  // The boss makes the record, so a door that stays shut says something about `who` and not about
  // a missing record.
  const id = await books.add('boss', title, {}, { project_id })
  const { form_id } = books.db.get<{ form_id: number }>('select form_id from form_records where id = ?', id)!
  const fields = books.filled(title, {})
  return {
    view: () => books.as(who, 'getFormDetails', { id, project_id }),
    add: () => books.saveFields(who, fields, { form_id, project_id }),
    correct: () => books.saveFields(who, fields, { id, project_id }),
    step: () => books.as(who, 'setRecord', { form_data_id: id, field: 'ext4', value: '改' }),
    delete: () => books.as(who, 'delForm', { id }),
  }
}

async function ledgerDoors(who: Who): Promise<Doors> {
  const ledger = { title: '大勇班组', relate_man: '赵大勇' }
  const { id } = (await books.as('boss', 'editEmploymentLedger', ledger)).data
  const type = { use_work_id: id, type_name: '木工', work_day: '', work_add: '', status: 0, remark: '' }
  return {
    view: () => books.as(who, 'getEmploymentLedgerDetails', { id }),
    add: () => books.as(who, 'editEmploymentLedger', ledger),
    edit: () => books.as(who, 'editEmploymentLedger', { id, ...ledger }),
    step: () => books.as(who, 'addWorkType', type),
    delete: () => books.as(who, 'delEmploymentLedger', { id }),
  }
}

async function opened(doors: Doors): Promise<string> {
  const names: string[] = []
  // One after another, not in parallel: `delete` comes last because it takes away the record that
  // the doors before it need. The names keep this order, so the expected texts must too, as in
  // 'view step' for '2,5'.
  for (const [name, open] of Object.entries(doors)) if ((await open()).code === 1) names.push(name)
  return names.join(' ')
}

const applications = {
  供应商库: {
    menu_id: 1,
    field: 'auth',
    doors: (who: Who) => formDoors(who, '供应商库', 0),
    codes: { '': '', 0: 'view', 1: 'view', 2: 'add', 3: 'correct', 4: 'delete' },
  },
  供应合同: {
    menu_id: 52,
    field: 'project_auth',
    doors: (who: Who) => formDoors(who, '供应合同', books.project_id),
    // A step is taken on a record that one sees.
    codes: {
      '': '',
      0: 'add correct',
      1: 'delete',
      2: 'view',
      3: 'correct',
      4: 'delete',
      5: '',
      '2,5': 'view step',
    },
  },
  用工台账: {
    menu_id: 41,
    field: 'project_auth',
    doors: ledgerDoors,
    codes: { '': '', 0: 'add step', 1: 'delete', 2: 'view', 3: 'edit step', 4: 'delete', 5: 'edit step' },
  },
} as const

test.each(Object.entries(applications))(
  'on %s each code opens its own doors and no other',
  async (_, { menu_id, field, doors, codes }) => {
    const user_ids = books.db.get<{ id: number }>("select id from users where mobile = '13800000010'")!.id
    const found: Record<string, string> = {}
    // Keys like 0 and 1 come first in ascending order, then '' and '2,5'. That does no harm, since
    // each edit overwrites the code before it.
    for (const code of Object.keys(codes)) {
      const change = { menu_id, user_ids, is_build: 0, type: 'edit' as const, [field]: code }
      expect(await books.as('boss', 'setPermissions', change)).toMatchObject({ code: 1 })
      // New doors for every code, as the record of the last round may have been deleted.
      found[code] = await opened(await doors('other'))
    }
    expect(found).toEqual(codes)
  },
)

test('without any code only those who hold all rights get in', async () => {
  // What is left comes from roles alone. A role in the project department does not count on the
  // company side, hence the manager's empty first entry.
  books.db.exec('delete from application_members')
  const found: Record<string, string[]> = {}
  for (const who of ['boss', 'manager', 'neighbour', 'worker'] as const) {
    found[who] = []
    for (const { doors } of Object.values(applications)) found[who].push(await opened(await doors(who)))
  }
  const all = 'view add correct step delete'
  expect(found).toEqual({
    // No step leads on from a supplier.
    boss: ['view add correct delete', all, 'view add edit step delete'],
    manager: ['', all, 'view add edit step delete'],
    neighbour: ['', '', ''],
    worker: ['', '', ''],
  })
})
