/*
 * Defines two forms for inquiries and two for the quotes that answer them. The inquiries differ in
 * their fields, while both quote forms share one field list, one naming and the supplier check.
 */
import {
  area,
  attachments,
  money,
  must,
  number,
  picked,
  radio,
  text,
  when,
} from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'
import { checkSupplier } from '../../libraries/usableSupplier'

const application = '询价比价'

/**
 * 税率 depends on 是否含税 being 含税; the spread adds the unit to that condition.
 */
const quote = [
  picked('供应商', must),
  money('报价', must),
  radio('是否含税', ['含税', '不含税']),
  number('税率', { ...when('是否含税', '含税'), unit: '%' }),
  radio('是否含运费', ['含运费', '不含运费']),
  area('备注'),
  attachments(),
]

export const singleInquiries = template(
  60,
  '询价比价-单项模式',
  [picked('选择材料', must), number('询价数量', must), text('品牌'), area('备注'), attachments()],
  { application, naming: ['选择材料'] },
)

export const batchInquiries = template(
  61,
  '询价比价-批次模式',
  [text('材料信息', must), area('备注'), attachments()],
  { application, naming: ['材料信息'] },
)

const quoted = { naming: ['供应商', '报价'], check: checkSupplier }
export const singleQuotes = template(62, '询价记录-单项', quote, { application, ...quoted })
export const batchQuotes = template(63, '询价记录-批次', quote, { application, ...quoted })
