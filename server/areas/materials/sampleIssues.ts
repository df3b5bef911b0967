/*
 * Provides parts for sample loans and issues: rows of stocked material that go out, and the return
 * of a whole loan. Both rest on records that were written earlier, the material library and the
 * stock.
 */
import type { Database } from '../../core/database'
import { nth, type RecordWriter } from '../../sample/writer'
import { rowsOf } from '../forms/fields'
import { fieldsOfRecord, findRecord, storeFields } from '../forms/records'
import { nameOf } from '../libraries/samples'
import { giveBack } from './stock/loans'

/** Who borrows and gets material. */
export const receivers = ['大勇木工班组', '老马钢筋班组', '宏图抹灰班组', '顺安消防安装队', '美居装饰施工队']

/** One or two materials of the stock with the quantity that goes out. */
export function itemsFrom(writer: RecordWriter, number: number, column: string, more: object = {}) {
  // Takes as many materials from the start of the library as there are stock records, which fits
  // only if stock was added in the library's order.
  const received = writer.made('库存').length
  // An even number gives one row, an odd one two. Number 3 asks for materials 3 and 8, with
  // quantities 6 and 7.
  return [0, 1].slice(0, 1 + (number % 2)).map((offset) => {
    const material = nth(writer.made('物料库').slice(0, received), number + offset * 5)
    const item = writer.db.get<{ id: number }>(
      'select id from stock_items where material_id = ?',
      material.id,
    )
    return {
      '名称/规格': nameOf(material),
      id: item?.id,
      form_unit: material.values.计量单位,
      tag_type: 2,
      [column]: String(3 + ((number + offset) % 8)),
      ...more,
    }
  })
}

/** Everything that was lent comes back. */
export function bringBack(db: Database, loanId: number, at: number): void {
  const loan = findRecord(db, loanId)!
  const fields = fieldsOfRecord(db, loanId)
  const rows = rowsOf(fields, '物资')
  // The return is booked in the name of whoever created the loan.
  const author = { db, user: { id: loan.created_by, username: '', mobile: '' } }
  // Each row goes back with its full lent quantity, and the fields are stored once, after the last
  // row.
  rows.forEach((row, line) => giveBack(author, loanId, rows, line, Number(row.借出数量), at))
  storeFields(db, loanId, loan, fields)
}
