/*
 * Works out the stock of a project department from its records of receipts, loans and issues
 * whenever the list is asked for. After the right to view is checked, the quantities are added up
 * per material, the materials are narrowed to those of the company's library that match the
 * keyword, and the figures are joined to their rows. No total is stored, so a changed or deleted
 * record shows in the next answer. The quantities go through `plus`, which adds decimals.
 */
import type { StockItem, StockList } from '../../../src/service/types/stock'
import { plus } from '../../../src/service/decimals'
import type { FormField } from '../../../src/service/types/formField'
import { projectOf, type Workspace } from '../../core/access'
import type { Database } from '../../core/database'
import type { Family } from '../../core/family'
import { requireView } from '../../core/rights'
import { templateOf } from '../forms/templates'
import { rowsOf, valueOf } from '../forms/fields'
import { listRows } from '../forms/rows'

/** What became of a material: each figure is a number of pieces, metres, tons … */
interface Figures {
  received: number
  lent: number
  issued: number
  entries: number
  /**
   * Taken from the oldest receipt; 0 means that no alarm is set.
   */
  alarm: number
}

/** The stock of a project department: a material of the library stands for what there is of it. */
export const stockFamily: Family = {
  operations: {
    kc_list: (call): StockList => {
      const at = projectOf(call)
      const rights = requireView(call, at, '库存')
      return { list: stockOf(call.db, at, call.params.text('keyword').trim().toLowerCase()), ...rights }
    },
  },
}

/** What is short comes first. */
function stockOf(db: Database, at: Workspace, keyword: string): StockItem[] {
  const figures = figuresOf(db, at)
  return listRows(db, materialsIn(db, at, [...figures.keys()], keyword))
    .map(({ id, form_id, data_object, last_username, updatetime_str }) => {
      // The ids asked for are keys of `figures`, so the lookup finds something.
      const { received, lent, issued, entries, alarm } = figures.get(Number(id)) as Figures
      const sum = plus(received, -lent, -issued)
      return {
        id,
        form_id,
        data_object,
        sum,
        sum_ck: issued,
        is_yj: Number(alarm > 0 && sum <= alarm),
        log_count: entries,
        updateBy: last_username,
        updatetime_str,
      }
    })
    .sort((one, other) => other.is_yj - one.is_yj)
}

/** The ids of those that are materials of the company's library: an entry can name any record. */
function materialsIn(db: Database, { companyId }: Workspace, ids: number[], keyword: string): number[] {
  // The ids travel as one JSON array, and `wanted.key`, the position in it, gives the order. An
  // empty keyword matches any text, as `instr` then returns 1.
  const materials = db.all<{ id: number }>(
    `select r.id from json_each(?) wanted join form_records r on r.id = wanted.value
     join form_contents c on c.record_id = r.id
     where r.company_id = ? and r.form_id = ? and instr(c.search_text, ?) order by wanted.key`,
    JSON.stringify(ids),
    companyId,
    templateOf('物料库')?.id,
    keyword,
  )
  return materials.map(({ id }) => id)
}

/**
 * Empty, missing or unreadable quantities count as 0.
 */
const numberIn = (value: unknown) => Number(value) || 0

/** By the id of the material. */
function figuresOf(db: Database, at: Workspace): Map<number, Figures> {
  const figures = new Map<number, Figures>()
  for (const { ext1, ext4, fields } of recordsOf(db, at, '库存')) {
    const material = Number(ext1)
    if (!material) continue
    // The alarm value stands with the first entry.
    const known = figures.get(material) ?? {
      received: 0,
      lent: 0,
      issued: 0,
      entries: 0,
      alarm: Number(ext4) || 0,
    }
    known.received = plus(known.received, valueOf(fields, '入库数量'))
    known.entries += 1
    figures.set(material, known)
  }
  // The receipts have to be read before this loop: a line whose material has no receipt here finds
  // no figures and is skipped. A line with 8 lent and 3 given back adds 8 - 3 = 5 to `lent`.
  for (const [title, column, figure] of [
    ['借用/归还', '借出数量', 'lent'],
    ['领用', '领用数量', 'issued'],
  ] as const) {
    for (const row of recordsOf(db, at, title).flatMap(({ fields }) => rowsOf(fields, '物资'))) {
      const known = figures.get(Number(row.id))
      if (!known) continue
      // Less what was given back.
      known[figure] = plus(known[figure], numberIn(row[column]), -numberIn(row.gh_num))
      // A line without a quantity counts as an entry as well, so this can rise while the figure
      // stays.
      known.entries += 1
    }
  }
  return figures
}

function recordsOf(db: Database, { companyId, projectId }: Workspace, title: string) {
  // The order by id puts the oldest record first, and `figuresOf` takes the alarm value from that
  // one.
  const records = db.all<{ ext1: string; ext4: string; data_object: string }>(
    `select r.ext1, r.ext4, c.data_object from form_records r join form_contents c on c.record_id = r.id
     where r.company_id = ? and r.form_id = ? and r.project_id = ? and r.deleted_at is null order by r.id`,
    companyId,
    templateOf(title)?.id,
    projectId,
  )
  return records.map((record) => ({ ...record, fields: JSON.parse(record.data_object) as FormField[] }))
}
