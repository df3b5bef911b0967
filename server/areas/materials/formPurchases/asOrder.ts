/*
 * Shows a purchase kept as a form record in the shape of a purchase order. The order is put
 * together from three sources: the record itself, its form fields, and what was entered as bought
 * in `form_purchases`. Rows of the form and bought entries belong together by position alone.
 * Parts of an order that are not taken from these sources get empty values.
 */
import { purchaseExtras, type Extra, type ExtraOption } from '../../../../src/service/extras'
import { statusOfForm, UNCHECKED } from '../../../../src/service/orderState'
import type { FormPurchase } from '../../../../src/service/types/formPurchase'
import type { OrderItem, PurchaseOrder } from '../../../../src/service/types/purchaseOrder'
import type { Call } from '../../../core/family'
import { facesOf } from '../../../core/people'
import { fieldOf, rowsOf, valueOf, type Row } from '../../forms/fields'
import { isRow } from '../../forms/fieldShape'
import { shownLinks } from '../../forms/links'
import { existingRecord, fieldsOfRecord } from '../../forms/records'
import { requireRecordView } from '../../forms/rights'
import { templateOf } from '../../forms/templates'
import { followOf } from '../../messages/follows'
import { contractHead } from '../orders/contractHead'

/** A purchase that is kept as a form record, as the page of orders reads it; undefined for any other record. */
export function formPurchaseAsOrder(call: Call, id: number): PurchaseOrder | undefined {
  const { db, user } = call
  const found = db.get<{ form_id: number }>('select form_id from form_records where id = ?', id)
  // The position in this list is also the type of the order: 0 for a contract purchase, 1 for a
  // loose one. An unknown id or another template gives -1.
  const type = (['合同采购', '零星采购'] as const).findIndex(
    (title) => templateOf(title).id === found?.form_id,
  )
  // Comes before the rights, so for a record of another kind the caller gets undefined and no
  // refusal. It also narrows the type to 0 or 1.
  if (type !== 0 && type !== 1) return
  const record = existingRecord(db, id)
  requireRecordView(call, record)
  const fields = fieldsOfRecord(db, id)
  const stored = db.get<{ data: string }>('select data from form_purchases where record_id = ?', id)
  // `getInputPurchase` refuses a list with an entry that does not fit, so for what it stored the
  // filter drops nothing and entry n still belongs to row n. Without a stored row the order simply
  // has nothing bought yet.
  const bought = stored ? (JSON.parse(stored.data) as unknown[]).filter(isBought) : []
  const creator = facesOf(db, [record.created_by]).get(record.created_by)
  // Just contract purchases have one; 0 stands for none, also when the field is empty or holds no
  // number.
  const contract_id = type === 0 ? Number(fieldOf(fields, '合同')?.cite_id) || 0 : 0
  // Links are shown only if the field is of the type for data sources; otherwise the order gets an
  // empty list.
  const links = fieldOf(fields, '关联表单')
  // The state of the form goes through `statusOfForm`, while `check_status` is fixed at unchecked.
  // `isForm` lets the reader tell such an order from a real one.
  return {
    id,
    company_id: record.company_id,
    project_id: record.project_id,
    order_sn: record.name,
    type,
    status: statusOfForm(record.check_status),
    check_status: UNCHECKED,
    plan_time_str: valueOf(fields, '计划进场时间'),
    remark: valueOf(fields, '备注'),
    contract_id,
    contract_info: contractHead(db, record, contract_id),
    material_info: rowsOf(fields, '订单项').map((row, place) => itemOf(row, place, bought)),
    attachment: JSON.stringify(rowsOf(fields, '附件')),
    form_object: JSON.stringify(links?.type === '添加数据源' ? shownLinks(call, links.list) : []),
    form_ids: '',
    create_man_id: record.created_by,
    username: creator?.username ?? '',
    create_man_avatar: creator?.avatar ?? '',
    mobile: '',
    jbr: '',
    check_man_id: 0,
    check_man_name: '',
    show_zsh: 0,
    examine_user_group: [],
    sp_create_man_id: 0,
    sp_create_username: '',
    sp_create_avatar: '',
    sp_create_time_str: '',
    user_check_id: '',
    force_id: followOf(db, user.id, id),
    updatetime: record.updated_at,
    isForm: true,
  }
}

/** What was stored before anybody looked at its form. */
export const isBought = (entry: unknown): entry is FormPurchase =>
  isRow(entry) && isRow(entry.form) && Array.isArray(entry.showBtns)

/**
 * The row's own id names the material, so the item is numbered by its place: the first row becomes
 * item 1. If nothing was bought for that place, amount, price and extras are empty texts.
 */
function itemOf(row: Row, place: number, purchases: FormPurchase[]): OrderItem {
  const text = (name: string) => String(row[name] ?? '')
  const purchase = purchases[place]
  return {
    id: place + 1,
    title: text('名称/规格'),
    material_id: Number(row.id) || 0,
    num: text('需求数量'),
    unit: text('form_unit'),
    brand: text('品牌'),
    item_remark: text('其他说明'),
    purchase_num: purchase?.form.num ?? '',
    purchase_price: purchase?.form.htprice ?? '',
    additional: purchase ? JSON.stringify(extrasOf(purchase)) : '',
  }
}

function extrasOf({ form, showBtns }: FormPurchase): Extra[] {
  // The order must match that of `purchaseExtras()`, and within a line that of its options. With
  // tax included at 13 the second line is `[true, '13']`.
  const values: ExtraOption['value'][][] = [
    [form.freight === '含运费'],
    [form.tax === '含税', form.taxPrice],
    [form.brand],
    [form.subjoin],
    [form.remark],
  ]
  // `showBtns` is the reverse of `show`: false at a place means that the extra is open. An extra
  // without options gets the supplier instead, and an option without a value gets null.
  return purchaseExtras().map((extra, place) => ({
    ...extra,
    show: !showBtns[place],
    ...(extra.options
      ? { options: extra.options.map((option, at) => ({ ...option, value: values[place]?.[at] ?? null })) }
      : { supplierName: form.supplier }),
  }))
}
