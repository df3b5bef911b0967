/*
 * Keeps what was bought for a purchase whose order is a form record. Both operations start with
 * `namedPurchase`, which settles that the record exists, may be seen and is a purchase. Entering
 * also sets the state of the record, and asOrder.ts later reads the stored list to build an order
 * from it.
 */
import { requireLatest } from '../../../core/changes'
import type { Call, Family } from '../../../core/family'
import { done, refuse } from '../../../core/reply'
import { changeRecord, existingRecord, templateOfRecord, type StoredRecord } from '../../forms/records'
import { requireChange, requireRecordView } from '../../forms/rights'
import { isBought } from './asOrder'
import { noteOperation } from '../../../core/operationRecords'

const isPurchase = (record: StoredRecord) => ['合同采购', '零星采购'].includes(templateOfRecord(record).title)

/**
 * Rights are checked before the kind, so somebody who may not see the record does not learn what
 * it is.
 */
function namedPurchase(call: Call<'form_data_id'>): StoredRecord {
  const record = existingRecord(call.db, call.params.id('form_data_id'))
  requireRecordView(call, record)
  return isPurchase(record) ? record : refuse('该采购单不存在或已删除')
}

/** What was bought for purchases that are kept as form records. */
export const formPurchasesFamily: Family = {
  tables: `
    create table if not exists form_purchases (
      record_id integer primary key references form_records (id) on delete cascade,
      -- As the page has sent it.
      data text not null
    );
  `,
  operations: {
    getPurchase: (call) => {
      const { id } = namedPurchase(call)
      const stored = call.db.get<{ data: string }>('select data from form_purchases where record_id = ?', id)
      // An empty text tells the page that nothing has been entered yet.
      return stored?.data ?? ''
    },

    getInputPurchase: (call) => {
      const { db, params } = call
      const record = namedPurchase(call)
      // Seeing the record is not enough to enter something: this asks for the right to take a
      // step, and the next line for the latest state. Both must come before anything is written.
      requireChange(call, record, 'step')
      requireLatest(call, record)
      const [check_status, check_status2] = [params.number('check_status'), params.number('check_status2')]
      // Anything else is refused, also a value that is not a number.
      if (![0, 1, 2, 3].includes(check_status)) refuse('没有此操作')
      const bought = params.list('data')
      // One unfitting entry refuses the whole list, as dropping it would shift the others against
      // the rows of the form. An empty list is accepted.
      if (!bought.every(isBought)) refuse('采购信息有误')
      const data = JSON.stringify(bought)
      // There is one row for a record, so entering again replaces the former list as a whole.
      db.run('insert or replace into form_purchases (record_id, data) values (?, ?)', record.id, data)
      // The record keeps both states as text, unlike the numbers that were checked above.
      changeRecord(call, record, {
        check_status: String(check_status),
        check_status2: String(check_status2),
      })
      noteOperation(call, record, record.id, '填写了采购信息')
      return done('保存成功')
    },
  },
}
