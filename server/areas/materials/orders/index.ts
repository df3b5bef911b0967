import { NOT_OPEN, UNCHECKED, WAITING } from '../../../../src/service/orderState'
import type { Family } from '../../../core/family'
import { decideOnOrder, submitOrder, withdrawApproval } from './check'
import { orderMemberLeft, passOrdersOn } from './leaving'
import { APPLICATION, MATERIALS, orderTables, orderWith } from './order'
import { listOrders, orderDetails, orderItem } from './read'
import { changeStatus, pinOrder } from './status'
import { saveOrder, savePurchase } from './write'

/** What a project department wants to have bought. */
export const purchaseOrdersFamily: Family = {
  tables: orderTables,
  upgrade(db) {
    passOrdersOn(db)
    // Where nothing is approved, these wait for a buyer.
    db.run(
      `update purchase_orders set status = ? where status = ? and check_status = ? and not exists
         (select 1 from purchase_rules r where r.company_id = purchase_orders.company_id
            and r.project_id = purchase_orders.project_id and r.status = 1)`,
      WAITING,
      NOT_OPEN,
      UNCHECKED,
    )
  },
  memberLeft: orderMemberLeft,
  seeRecord(call, id) {
    const isOrder = call.db.get('select 1 from purchase_orders where id = ?', id)
    return isOrder ? orderWith(call, id) : undefined
  },
  /** People know an order by what is bought with it; the beginning is enough. */
  nameRecord(db, id) {
    const order = db.get<{ name: string }>(
      `select substr(concat_ws(' ', order_sn, ${MATERIALS}), 1, 60) as name from purchase_orders o where id = ?`,
      id,
    )
    return order && { title: APPLICATION, name: order.name }
  },
  /**
   * From the newest on, so that it needn't compare them all when enough are found. What names an order elsewhere begins
   * with its number.
   */
  findRecords: (db, { text, placesOf, most }) =>
    db.all(
      `select id, project_id, iif(instr(lower(order_sn), lower(?1)) or instr(?1, order_sn), order_sn,
         (select title from purchase_items where order_id = o.id and instr(lower(title), lower(?1)))) as text
       from purchase_orders o not indexed where project_id in (select value from json_each(?2)) and text is not null
       order by id desc limit ?3`,
      text,
      JSON.stringify(placesOf(APPLICATION)),
      most,
    ),
  operations: {
    getPurchaseFormList: listOrders,
    // The editor reads an order by another name of the same path.
    getPurchaseFormInfo: orderDetails,
    getPurchaseOrderInfo: orderItem,
    savePurchaseForm: saveOrder,
    savePurchaseOrderItem: savePurchase,
    savePurchaseStatus: changeStatus,
    savePurchaseSortTop: pinOrder,
    purchaseAddcheck: submitOrder,
    purchaseDelCheck: withdrawApproval,
    purchaseCheck: decideOnOrder,
  },
}
