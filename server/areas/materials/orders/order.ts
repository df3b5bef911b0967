import { BUYING } from '../../../../src/service/orderState'
import type {
  OrderCheck,
  OrderStatus,
  OrderType,
  WantedItem,
} from '../../../../src/service/types/purchaseOrder'
import { companyOf, workspaceOf, type Place } from '../../../core/access'
import type { Change } from '../../../core/changes'
import type { Database } from '../../../core/database'
import type { Author, Call } from '../../../core/family'
import { refuse } from '../../../core/reply'
import { requireView } from '../../../core/rights'
import { deciders, type Flow } from '../../approvals/flow/flow'
import { tellDeed } from '../../messages/tell'
import { noteOperation } from '../../../core/operationRecords'

export const APPLICATION = '采购订单'

export interface StoredOrder extends Place, Change {
  id: number
  order_sn: string
  type: OrderType
  status: OrderStatus
  check_status: OrderCheck
  plan_time: string
  remark: string
  contract_id: number
  attachment: string
  form_object: string
  form_ids: string
  create_man_id: number
  /** Who has made it, once it has passed to a successor. */
  made_by: number
  /** 0 while nobody has taken it. */
  check_man_id: number
  top_time: number
  /** Who had it approved last, and when; 0 when nobody did. */
  sp_create_man_id: number
  sp_created_at: number
  flow: Flow | undefined
}

export interface StoredItem extends WantedItem {
  id: number
  order_id: number
  purchase_num: number | ''
  purchase_price: number | ''
  additional: string
}

export const orderTables = `
  create table if not exists purchase_orders (
    id integer primary key,
    company_id integer not null references companies on delete cascade,
    project_id integer not null references projects on delete cascade,
    -- The day and a number within it.
    order_sn text not null,
    -- 0 under a supply contract, 1 without one.
    type integer not null,
    -- 0 not open yet, 1 waits for a buyer, 2 being bought, 3 completed, 4 cancelled.
    status integer not null,
    -- Of its approval: 0 none, 1 under way, 2 agreed, 3 rejected.
    check_status integer not null default 0,
    plan_time text not null,
    remark text not null default '',
    contract_id integer not null default 0,
    attachment text not null default '',
    form_object text not null default '',
    form_ids text not null default '',
    -- Who follows it up: whoever has made it, or his successor once he has left.
    create_man_id integer not null,
    made_by integer not null default 0,
    check_man_id integer not null default 0,
    top_time integer not null default 0,
    sp_create_man_id integer not null default 0,
    sp_created_at integer not null default 0,
    -- The way of its approval in JSON, as the flows of approvals keep it; empty without one.
    flow text not null default '',
    updated_at integer not null,
    updated_by integer not null,
    unique (company_id, order_sn)
  );
  create index if not exists orders_of_project on purchase_orders (project_id, status);

  create table if not exists purchase_items (
    id integer primary key,
    order_id integer not null references purchase_orders on delete cascade,
    sort integer not null,
    title text not null,
    -- 0 for something typed in.
    material_id integer not null,
    num text not null,
    unit text not null,
    brand text not null default '',
    item_remark text not null default '',
    -- What was bought, and at which price; empty until it is.
    purchase_num text not null default '',
    purchase_price text not null default '',
    additional text not null default ''
  );
  create index if not exists items_of_order on purchase_items (order_id);

  -- Decisions that are due, each known by its id.
  create table if not exists purchase_checks (
    id integer primary key,
    order_id integer not null references purchase_orders on delete cascade,
    -- Within the order's flow.
    step integer not null,
    user_id integer not null references users on delete cascade,
    unique (order_id, step, user_id)
  );
  create index if not exists checks_of_user on purchase_checks (user_id);
`

export function findOrder(db: Database, id: number): StoredOrder | undefined {
  const row = db.get<Omit<StoredOrder, 'flow'> & { flow: string }>(
    'select * from purchase_orders where id = ?',
    id,
  )
  return row && { ...row, flow: row.flow ? (JSON.parse(row.flow) as Flow) : undefined }
}

/** Of an item: materials of the library have their unit at the end of their name. */
const NAME = `iif(unit <> '' and substr(title, -length(unit) - 1) = ' ' || unit,
  trim(substr(title, 1, length(title) - length(unit))), title)`

/** What is to be bought with an order `o`, in one line. */
export const MATERIALS = `(select group_concat(${NAME} || ' ' || num || unit, '；') from
  (select title, num, unit from purchase_items where order_id = o.id order by sort, id))`

/**
 * An order, wherever the caller is at the moment. Whoever made it, is asked to approve it or has still to buy it sees it
 * without a right on the application, and an approver without belonging to the project department.
 */
export function orderWith(call: Call, id: number): StoredOrder {
  const { db, user } = call
  const order = findOrder(db, id) ?? refuse('该采购订单不存在或已删除')
  const people = order.flow?.steps.flatMap((step) => step.people) ?? []
  const asked = [...people, ...people.flatMap(deciders)].map(({ user_id }) => user_id)
  const buyer = order.status === BUYING ? order.check_man_id : 0
  if ([order.create_man_id, buyer, ...asked].includes(user.id)) companyOf(call, order.company_id)
  else requireView(call, workspaceOf(call, order.project_id, order.company_id), APPLICATION)
  return order
}

export const itemsOf = (db: Database, orderId: number): StoredItem[] =>
  db.all<StoredItem>('select * from purchase_items where order_id = ? order by sort, id', orderId)

/** Keeps what the caller has done with an order, and tells those whom it concerns. */
export function noteDeed({ db, user }: Author, order: StoredOrder, deed: string, told: number[], at: number) {
  noteOperation({ db, user }, order, order.id, deed, at)
  const { id, company_id, project_id, order_sn: name } = order
  const place = { company_id, project_id }
  tellDeed({ db, user }, { kind: APPLICATION, id, place, name }, deed, told, at)
}

/** The decision on an order that is due from somebody; empty when none is. */
export function dueCheck(db: Database, orderId: number, userId: number): number | '' {
  const check = db.get<{ id: number }>(
    'select id from purchase_checks where order_id = ? and user_id = ?',
    orderId,
    userId,
  )
  return check?.id ?? ''
}
