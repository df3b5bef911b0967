/*
 * Creates and edits purchase orders together with their items, and records what was bought of each
 * item. saveOrder either hands a new order to addOrder or rewrites a known one; both ways take the
 * header from contentIn and the items from itemsIn and store the latter with storeItems, so the
 * same checks apply. isApproved reads the rule of the place at the moment of saving and decides
 * whether the order starts as NOT_OPEN or WAITING. savePurchase writes just the three purchase
 * columns of one item, which storeItems carries over when the order is edited later.
 */
import type { Id } from '../../../../src/service/reply'
import type { OrderType, WantedItem } from '../../../../src/service/types/purchaseOrder'
import { BUYING, NOT_OPEN, IN_CHECK, UNCHECKED, WAITING } from '../../../../src/service/orderState'
import { itemAction, purchaseActions } from '../../../../src/service/purchaseActions'
import { projectOf, type Place } from '../../../core/access'
import { replacing, requireLatest, timeAfter } from '../../../core/changes'
import type { Database } from '../../../core/database'
import type { Call, CallOf } from '../../../core/family'
import { nextId } from '../../../core/ids'
import { idIn, type Sent } from '../../../core/params'
import { facesOf } from '../../../core/people'
import { done, refuse, type Reply } from '../../../core/reply'
import { requireRight } from '../../../core/rights'
import { dayOf, now, startOf } from '../../../core/time'
import { insert, update as updateRow } from '../../../core/insert'
import { savedMessage, sentLinks, sentLinkText } from '../../forms/links'
import { idOfRecord } from '../../forms/records'
import { requireOpen } from '../openContract'
import { purchaseRule } from '../purchaseRule'
import {
  APPLICATION,
  dueCheck,
  noteDeed,
  findOrder,
  orderWith,
  type StoredItem,
  type StoredOrder,
} from './order'

/**
 * The id is matched by storeItems against the rows of the order; without a match the item counts
 * as new.
 */
type Item = WantedItem & { id?: Id }

/**
 * The columns that come from the form. addOrder spreads them after the number and the status, so a
 * column added here under one of those names would win over the value set there.
 */
interface OrderContent extends Pick<
  StoredOrder,
  'plan_time' | 'remark' | 'contract_id' | 'attachment' | 'form_object' | 'form_ids'
> {
  type: OrderType
}

export const UNDER_APPROVAL = '该订单正在审核中，暂无法接单'

/**
 * A call without an id creates an order and needs the right to add in that project. With an id it
 * edits, and all questions of whether that is allowed are settled before the content is read.
 */
export function saveOrder(call: CallOf<'savePurchaseForm'>): Reply<{ id: Id }> {
  const { db, params, user } = call
  const known = params.id('id')
  if (!known) {
    const at = projectOf(call)
    requireRight(call, at, APPLICATION, 'add')
    const place = { company_id: at.companyId, project_id: at.projectId }
    // Only a sent 1 gives type 1. Whatever else arrives becomes 0, the type for which contentIn
    // demands a supply contract.
    const content = contentIn(call, place, params.number('type') === 1 ? 1 : 0)
    const id = addOrder(call, place, content, itemsIn(call, place), now())
    return done(savedMessage(call, sentLinks(call)), { id })
  }
  const order = orderWith(call, known)
  // The stored row doesn't hold the check that is due from this user, so dueCheck supplies it;
  // purchaseActions takes both to say whether the user may edit.
  const state = { ...order, user_check_id: dueCheck(db, order.id, user.id) }
  if (!purchaseActions(state, user.id).includes('edit')) {
    // The refusal names the buyer if a name is found for check_man_id, and otherwise falls back to
    // the general text.
    const buyer = facesOf(db, [order.check_man_id]).get(order.check_man_id)?.username
    refuse(buyer ? `${buyer}已接单，该订单不能再修改` : '该订单现在不能修改')
  }
  if (order.check_status === IN_CHECK) refuse('该订单正在审核中，暂无法修改')
  // Has to come before the update below, which gives the order a new updated_at.
  requireLatest(call, order)
  // The type stays as it was stored, whatever the call sends. The order also serves as the place,
  // which hands its present contract and links to contentIn.
  const content = contentIn(call, order, order.type)
  // What was agreed on isn't what the order says now.
  const begin = { status: isApproved(db, order) ? NOT_OPEN : WAITING, check_status: UNCHECKED }
  // An edit takes the order back to its beginning: where approval is on, even an agreed order is
  // NOT_OPEN again and has to be submitted once more. The new updated_at is derived from the old
  // one.
  update(db, order.id, { ...content, ...begin, updated_at: timeAfter(order.updated_at), updated_by: user.id })
  storeItems(db, order.id, itemsIn(call, order))
  noteDeed(call, order, '修改了采购订单', [], now())
  return done(savedMessage(call, sentLinks(call)), { id: order.id })
}

/** Whether orders are approved there. */
export const isApproved = (db: Database, { company_id, project_id }: Place): boolean =>
  purchaseRule(db, { companyId: company_id, projectId: project_id })?.status === 1

/** Where orders are approved, a new one has to be submitted before anybody can take it. */
export function addOrder(
  { db, user }: Pick<Call, 'db' | 'user'>,
  place: Place,
  content: OrderContent,
  items: Sent<Item>[],
  at: number,
): number {
  const { company_id, project_id } = place
  const id = insert(db, 'purchase_orders', {
    company_id,
    project_id,
    order_sn: nextNumber(db, company_id, at),
    status: isApproved(db, place) ? NOT_OPEN : WAITING,
    ...content,
    create_man_id: user.id,
    updated_at: at,
    updated_by: user.id,
  })
  storeItems(db, id, items)
  // noteDeed takes a stored order, so the row is read back with the columns that the insert
  // doesn't mention.
  noteDeed({ db, user }, findOrder(db, id)!, '新建了采购订单', [], at)
  return id
}

/** The day and a number within it: CG20260501001. */
function nextNumber(db: Database, companyId: number, at: number): string {
  // Ten characters, CG and the eight digits of the day. The query below counts on that length: it
  // compares characters 1 to 10 and reads the number from the 11th on.
  const day = `CG${dayOf(at).replaceAll('-', '')}`
  // Numbers run per company and day, across its projects. The cast makes max compare numbers, so
  // 1000 ranks above 999, which as text it would not.
  const last = db.get<{ number: number | null }>(
    'select max(cast(substr(order_sn, 11) as integer)) as number from purchase_orders where company_id = ? and substr(order_sn, 1, 10) = ?',
    companyId,
    day,
  )
  // Without an order on that day max is null and the result ends in 001; after CG20260501009 comes
  // CG20260501010. Beyond 999 padStart adds nothing and the number simply gets longer.
  return `${day}${String((last?.number ?? 0) + 1).padStart(3, '0')}`
}

/**
 * The place may be a stored order, whose contract and links are then known, or a bare place for a
 * new one.
 */
function contentIn(
  call: CallOf<'savePurchaseForm'>,
  place: Place & Partial<Pick<StoredOrder, 'form_object' | 'contract_id'>>,
  type: OrderType,
): OrderContent {
  const { db, params } = call
  const plan_time = params.text('plan_time')
  // startOf only serves as a check here; the day is stored as the text that was sent.
  if (startOf(plan_time) === undefined) refuse('请选择计划进场时间')
  // Three results are possible: false for type 1, which has no contract, 0 if type 0 comes without
  // one that is found, or the contract's id. That is why the next check compares with 0 exactly
  // and lets false pass.
  const contract = type === 0 && idOfRecord(db, place, '供应合同', params.id('contract_id'))
  if (contract === 0) refuse('请选择供应合同')
  // place.contract_id is the contract the order has had so far, and undefined for a new order.
  if (contract) requireOpen(db, contract, place.contract_id)
  // The false of type 1 turns into 0 here, so contract_id is a number in either case.
  return {
    type,
    contract_id: contract || 0,
    plan_time,
    remark: params.text('remark'),
    attachment: JSON.stringify(params.list('attachment')),
    form_object: sentLinkText(call, place.form_object),
    form_ids: params.ids('form_ids').join(),
  }
}

function itemsIn({ db, params }: CallOf<'savePurchaseForm'>, place: Place): Sent<Item>[] {
  const items = params.list<Item>('item')
  if (!items.length) refuse('请添加订单项')
  // Materials are looked up under project 0, in the company's own library, even though the order
  // belongs to a project. The other fields pass unchanged; storeItems checks them.
  return items.map((item) => ({
    ...item,
    material_id: idOfRecord(db, { ...place, project_id: 0 }, '物料库', idIn(item.material_id)),
  }))
}

/** Items that were there before keep what was bought; of two with one id the second is a copy, and new. */
function storeItems(db: Database, orderId: number, items: Sent<Item>[]): void {
  // Must be read before the delete: the purchase columns exist only in these rows.
  const before = new Map(
    db
      .all<StoredItem>('select * from purchase_items where order_id = ?', orderId)
      .map((item) => [item.id, item]),
  )
  db.run('delete from purchase_items where order_id = ?', orderId)
  // sort is the position in the sent list, so rearranged items keep their new order. An item that
  // isn't sent any more is not inserted again, and what was bought of it goes too.
  items.forEach((item, sort) => {
    // An id that belongs to another order isn't among these rows, so such an item gets a new id
    // and leaves the other order alone.
    const known = before.get(idIn(item.id))
    // If two items are sent with id 7, the first finds the row and removes it from the map; the
    // second then finds nothing and gets an id of its own. Otherwise both would be inserted as 7.
    if (known) before.delete(known.id)
    const text = (name: keyof WantedItem) => String(item[name] ?? '').trim()
    insert(db, 'purchase_items', {
      id: known?.id ?? nextId(db),
      order_id: orderId,
      sort,
      title: text('title') || refuse('请选择名称/规格'),
      material_id: idIn(item.material_id),
      num: quantity(text('num')) ?? refuse('请填写数量'),
      unit: text('unit') || refuse('请输入单位'),
      brand: text('brand'),
      item_remark: text('item_remark'),
      purchase_num: known?.purchase_num ?? '',
      purchase_price: known?.purchase_price ?? '',
      additional: known?.additional ?? '',
    })
  })
}

/** A number that isn't negative, as it was written. */
const quantity = (text: string): string | undefined =>
  text && Number(text) >= 0 && Number.isFinite(Number(text)) ? text : undefined

/** Keeps what was bought of one item. */
export function savePurchase(call: CallOf<'savePurchaseOrderItem'>): Reply {
  const { db, params, user } = call
  const item = db.get<StoredItem>('select * from purchase_items where id = ?', params.id('id'))
  if (!item) return refuse('该订单项不存在或已删除')
  const order = orderWith(call, item.order_id)
  // The action depends on the order, the item and the user together. It is also what chooses
  // between the words for filling in and changing in the deed below.
  const action = itemAction({ ...order, user_check_id: '' }, item, user.id)
  // While the order is being bought, the refusal points to the user; in any other state it points
  // to the order.
  if (!action) refuse(order.status === BUYING ? '只有采购人可以填写采购信息' : '该订单不在采购中')
  // Keyed by the item, whereas saveOrder checks the order as a whole.
  replacing(call, item.id)
  // A written 0 passes, since "0" is not an empty text; empty, negative and non-numeric texts are
  // refused. The text is kept as written, so 12.50 stays 12.50.
  const num = quantity(params.text('purchase_num').trim()) ?? refuse('请输入采购量')
  const price = quantity(params.text('purchase_price').trim()) ?? refuse('请输入采购单价')
  db.run(
    'update purchase_items set purchase_num = ?, purchase_price = ?, additional = ? where id = ?',
    num,
    price,
    JSON.stringify(params.list('additional')),
    item.id,
  )
  // Reads like 螺纹钢，5吨，单价¥3800.
  const bought = `${item.title}，${num}${item.unit}，单价¥${price}`
  noteDeed(call, order, `${action === 'fill' ? '填写' : '修改'}了采购信息：${bought}`, [], now())
  return done('保存成功')
}

/** Changes columns of an order; their names are never text from outside. */
export function update(
  db: Database,
  id: number,
  columns: { [Column in Exclude<keyof StoredOrder, 'flow'>]?: string | number } & { flow?: string },
): void {
  updateRow(db, 'purchase_orders', id, columns)
}
