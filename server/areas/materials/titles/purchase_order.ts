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
import { template } from '../../forms/templates/template'

const items = [picked('名称/规格', must), number('需求数量', must), text('品牌'), text('其他说明')]
const order = [date('计划进场时间'), rows('订单项', '添加订单项', items, must), area('备注')]

export const purchaseOrders = template(52, '采购订单', [...order, attachments()], {
  naming: ['计划进场时间'],
})

export const contractPurchases = template(
  53,
  '合同采购',
  [picked('合同', must), ...order, links(), attachments()],
  { application: '采购订单', naming: ['合同', '计划进场时间'] },
)

export const singlePurchases = template(54, '零星采购', [...order, links(), attachments()], {
  application: '采购订单',
  naming: ['计划进场时间'],
})
