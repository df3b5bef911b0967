import { plus } from '../../../../src/service/decimals'
import type { Place } from '../../../core/access'
import type { Database } from '../../../core/database'
import type { Call } from '../../../core/family'
import { insert } from '../../../core/insert'
import { idIn } from '../../../core/params'
import { refuse } from '../../../core/reply'
import { rowsOf, searchText, valueOf, type Row } from '../../forms/fields'
import {
  fieldsOfRecord,
  findRecord,
  idOfRecord,
  templateOfRecord,
  type StoredRecord,
} from '../../forms/records'

export type Kind = 'receipt' | 'loan' | 'return' | 'issue'

/** What one line of a record does to the stock. */
export interface Movement {
  item_id: number
  /** Of the record's list of materials, from 0. */
  line: number
  kind: Kind
  num: number
}

/** All that a record moves. A material without a quantity moves nothing, and is still listed with the item. */
export function movementsOf(db: Database, record: StoredRecord): Movement[] {
  const fields = fieldsOfRecord(db, record.id)
  const rows = () => rowsOf(fields, '物资')
  switch (templateOfRecord(record).title) {
    case '库存': {
      const item_id =
        itemOfMaterial(db, record, Number(record.ext1)) || refuse('所选物料已不在物料库中，请重新选择')
      return [{ item_id, line: 0, kind: 'receipt', num: quantity(valueOf(fields, '入库数量')) }]
    }
    case '借用/归还':
      return rows().flatMap((row, line) => {
        const moved = { item_id: itemOfRow(db, record, row), line }
        const returned = quantity(row.gh_num)
        return [
          { ...moved, kind: 'loan' as const, num: quantity(row.借出数量) },
          ...(returned ? [{ ...moved, kind: 'return' as const, num: returned }] : []),
        ]
      })
    default:
      return rows().map((row, line) => ({
        item_id: itemOfRow(db, record, row),
        line,
        kind: 'issue' as const,
        num: quantity(row.领用数量),
      }))
  }
}

/** A decimal number of at least 0; an empty text is 0. */
export function quantity(value: unknown): number {
  const text = typeof value === 'number' ? String(plus(value)) : String(value ?? '').trim()
  return /^(\d{1,12}(\.\d{0,6})?)?$/.test(text) ? Number(text) : refuse('请输入正确的数量')
}

/** The item of a material of the company's library, which begins with its first receipt; 0 for anything else. */
function itemOfMaterial(db: Database, place: Place, materialId: number): number {
  const { company_id, project_id } = place
  const known = findItem(db, project_id, materialId)
  if (known || !idOfRecord(db, { company_id, project_id: 0 }, '物料库', materialId)) return known ?? 0
  const id = insert(db, 'stock_items', { company_id, project_id, material_id: materialId })
  followMaterial({ db }, materialId)
  return id
}

/** Keeps what a list of the stock says about a material, also for when it has left the library. */
export function followMaterial({ db }: Pick<Call, 'db'>, materialId: number): void {
  const material = findRecord(db, materialId)
  if (!material) return
  const fields = fieldsOfRecord(db, materialId)
  const shown = fields.map(({ id, title, type, value }) => ({ id, title, type, value }))
  db.run(
    'update stock_items set name = ?, search_text = ?, data_object = ? where material_id = ?',
    material.name,
    searchText(fields),
    JSON.stringify(shown),
    materialId,
  )
}

/** Rows name the item; those of older records its material. */
const findItem = (db: Database, projectId: number, id: number) =>
  db.get<{ id: number }>(
    'select id from stock_items where project_id = ?1 and (id = ?2 or material_id = ?2)',
    projectId,
    id,
  )?.id

const itemOfRow = (db: Database, { project_id }: Place, row: Row): number =>
  findItem(db, project_id, idIn(row.id)) ??
  refuse(`库存中没有“${String(row['名称/规格'] ?? '')}”，请重新选择`)
