import type { MoneyKind } from '../../../src/service/moneyKinds'
import type { Workspace } from '../../core/access'
import type { Database, Value } from '../../core/database'
import type { Column } from '../forms/columns'
import { indexAllAgain } from '../forms/indexAgain'
import { templateOf } from '../forms/templates'

export type ChoiceKind = MoneyKind | 'account' | 'issuer' | 'recipient'

interface Use {
  /** The title of the records that name the choice. */
  title: '收支明细' | '开发票'
  /** The column with its id, or with its name. */
  column: Column
  /** The same of a subcategory. */
  below?: Column
  byName?: boolean
}

const category: Use = { title: '收支明细', column: 'ext1', below: 'ext2' }
const uses: Record<ChoiceKind, Use> = {
  income: category,
  expense: category,
  account: { title: '收支明细', column: 'ext5', byName: true },
  issuer: { title: '开发票', column: 'ext3', byName: true },
  recipient: { title: '开发票', column: 'ext5', byName: true },
}

/** The application whose rights count. */
export const applicationOf = (kind: ChoiceKind) => uses[kind].title

const place = ({ companyId, projectId }: Workspace, { title }: Use): Value[] => [
  companyId,
  templateOf(title).id,
  projectId,
]
const IN_BOOK = 'company_id = ? and form_id = ? and project_id = ?'

/** Tells how many records name a choice. */
export function usesOf(db: Database, at: Workspace, kind: ChoiceKind, inBin = false) {
  const use = uses[kind]
  const countBy = (column?: Column) =>
    new Map(
      column &&
        db
          .all<{ name: string; count: number }>(
            `select ${column} as name, count(*) as count from form_records
             where ${IN_BOOK} and deleted_at is ${inBin ? 'not null' : 'null'} group by ${column}`,
            ...place(at, use),
          )
          .map(({ name, count }) => [name, count]),
    )
  const counts = countBy(use.column)
  const countsBelow = countBy(use.below)
  return ({ id, title, p_id }: { id: number; title: string; p_id: number }): number =>
    (p_id ? countsBelow : counts).get(use.byName ? title : String(id)) ?? 0
}

/** Records keep a copy of what they could choose from, and some the chosen name: both follow a new name, and so do searches. */
export function renameInRecords(
  db: Database,
  at: Workspace,
  kind: ChoiceKind,
  choice: { id: number; title: string; p_id: number },
  title: string,
): Promise<void> {
  const use = uses[kind]
  const copy = (name: string) => `"id":${choice.id},"title":${JSON.stringify(name)}`
  db.run(
    `update form_contents set data_object = replace(data_object, ?, ?)
     where record_id in (select id from form_records where ${IN_BOOK})`,
    copy(choice.title),
    copy(title),
    ...place(at, use),
  )
  const column = choice.p_id && use.below ? use.below : use.column
  const using = db.all<{ id: number }>(
    `select id from form_records where ${IN_BOOK} and ${column} = ?`,
    ...place(at, use),
    use.byName ? choice.title : String(choice.id),
  )
  if (use.byName) {
    db.run(
      `update form_records set ${use.column} = ? where ${IN_BOOK} and ${use.column} = ?`,
      title,
      ...place(at, use),
      choice.title,
    )
  }
  return indexAllAgain(
    db,
    using.map(({ id }) => id),
  )
}
