/*
 * Defines the purchase forms 52, 53 and 54 on a shared run of fields. Only 53 and 54 carry a
 * state, list columns and samples, and only 53 is bound to a contract, which its check wants open.
 * The samples build on the supply contracts and materials already made, so those must be written
 * first.
 */
import type { FormName } from '../../forms/templates'
import type { FormField } from '../../../../src/service/types/formField'
import type { OrderStatus } from '../../../../src/service/types/purchaseOrder'
import {
  BUYING,
  CANCELLED,
  COMPLETED,
  formStatus,
  statusOfForm,
  WAITING,
} from '../../../../src/service/orderState'
import { withoutUnit } from '../../../../src/service/withoutUnit'
import { day, nth, textIn, whole, type Made, type RecordWriter } from '../../../sample/writer'
import { idIn } from '../../../core/params'
import { fieldOf, rowsOf } from '../../forms/fields'
import {
  area,
  attachments,
  date,
  links,
  must,
  number,
  picked,
  rows,
  text,
} from '../../forms/templates/fields'
import { template, type Template } from '../../forms/templates/template'
import { fieldsOfRecord } from '../../forms/records'
import { nameOf } from '../../libraries/samples'
import { requireOpen } from '../openContract'

const items = [picked('名称/规格', must), number('需求数量', must), text('品牌'), text('其他说明')]
const order = [date('计划进场时间'), rows('订单项', '添加订单项', items, must), area('备注')]

/** Who has taken, completed or cancelled a purchase is whoever has changed it last. */
const listed: Template['listed'] = ({ check_status, last_username }, fields) => {
  // Missing cells become empty strings, so a row without a unit doesn't show "undefined"; a
  // quantity of 8 in 吨 ends the text with "8吨".
  const items = rowsOf(fields, '订单项').map((row) => {
    const [name, quantity, unit] = [row['名称/规格'], row.需求数量, row.form_unit].map((text) =>
      String(text ?? ''),
    )
    return `${withoutUnit(name!, unit!)} ${quantity}${unit}`
  })
  // A record has one state, so at most one of the three columns gets the name and the others stay
  // empty.
  const man = (status: OrderStatus) => (statusOfForm(check_status) === status ? last_username : '')
  return {
    ddx: items.join('；'),
    order_receiving_man: man(BUYING),
    complete_man: man(COMPLETED),
    cancel_man: man(CANCELLED),
  }
}

/**
 * The offset, 0 or 2, shifts material, quantity and date, so that the two forms don't get the same
 * samples: number 1 asks for 13 with offset 0 and for 15 with offset 2.
 */
function addSamples(writer: RecordWriter, title: FormName, offset: number) {
  for (let number = 0; number < 12; number++) {
    // The first seven sample contracts are settled or ended, so they are skipped; this 7 must
    // follow the states set in the contract samples.
    const contract = nth(writer.made('供应合同').slice(7), number)
    const material = nth(writer.made('物料库'), number * 3 + offset)
    const item = {
      '名称/规格': nameOf(material),
      需求数量: String(8 + ((number * 5 + offset) % 30)),
      品牌: number % 2 ? '国标' : '',
      其他说明: '',
      form_unit: material.values.计量单位,
      tag_type: 2,
      id: material.id,
    }
    const date = day(20 + number * 6 + offset)
    const values = { 计划进场时间: date, 订单项: [item], 合同: contractOf(contract) }
    // Numbers 0 and 1 are waiting and being bought; after them 3, 7 and 11 are cancelled and the
    // rest completed.
    const status = [WAITING, BUYING][number] ?? (number % 4 === 3 ? CANCELLED : COMPLETED)
    writer.add(title, date, values, { check_status: formStatus(status) })
  }
}

/** What the picker of contracts leaves with a field. */
function contractOf({ id, values }: Made) {
  const { cite_id } = (values.供应商 as { properties: { cite_id: string } }).properties
  const purchaseObj = {
    contractId: id,
    contractName: textIn(values.合同名称),
    contractNum: textIn(values.合同编号),
    supplierId: cite_id,
    supplierName: textIn(values.供应商),
  }
  // `cite_id` is the contract's id as text, which `contractIn` reads back.
  return whole({ value: purchaseObj.contractName, cite_id: String(id), purchaseObj })
}

export const purchaseOrders = template(52, '采购订单', [...order, attachments()], {
  naming: ['计划进场时间'],
})

const contractIn = (fields: FormField[]) => idIn(fieldOf(fields, '合同')?.cite_id)

export const contractPurchases = template(
  53,
  '合同采购',
  [picked('合同', must), ...order, links(), attachments()],
  {
    application: '采购订单',
    naming: ['合同', '计划进场时间'],
    own: ['check_status', 'check_status2'],
    // Passes the contract that was sent and the one the stored record has, in this order.
    check: (_, { db, id, fields }) => requireOpen(db, contractIn(fields), contractIn(fieldsOfRecord(db, id))),
    listed,
    sample: (writer) => addSamples(writer, '合同采购', 0),
  },
)

export const singlePurchases = template(54, '零星采购', [...order, links(), attachments()], {
  application: '采购订单',
  naming: ['计划进场时间'],
  own: ['check_status', 'check_status2'],
  listed,
  sample: (writer) => addSamples(writer, '零星采购', 2),
})
