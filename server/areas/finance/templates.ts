/*
 * Describes the forms numbered 70 to 75 as ordered lists of fields, each built by a helper from
 * its title and options. Options are plain objects, so a field can be required and tied to a
 * condition at once by spreading both. The names under naming are field titles and have to change
 * together with them. The two invoice forms put their own parties in front of the same shared
 * fields.
 */
import {
  area,
  attachments,
  cascade,
  date,
  driveFiles,
  links,
  money,
  must,
  number,
  person,
  picked,
  radio,
  text,
  when,
} from '../forms/templates/fields'
import { template } from '../forms/templates/template'

/**
 * Ties a field to one answer of 收支类型. The two fields titled 所属分类 share their title, and this
 * condition and its counterpart below keep them apart.
 */
const income = when('收支类型', '收入')
const expense = when('收支类型', '支出')

/**
 * Spread into both invoice forms, so a change here reaches received and issued invoices alike.
 */
const invoice = [
  radio('发票类型', ['专用发票', '普通发票'], must),
  text('发票号码'),
  date('开票日期', must),
  number('税率', { unit: '%' }),
  money('价税合计', must),
  money('税额'),
  area('备注'),
  attachments(),
]

/** The money of a project department, and what its settlement needs. */
export const finance = [
  template(
    70,
    '收支明细',
    [
      radio('收支类型', ['收入', '支出'], must),
      date('收款日期', { ...must, ...income }),
      money('收款金额', { ...must, ...income }),
      date('支出日期', { ...must, ...expense }),
      money('支出金额', { ...must, ...expense }),
      cascade('交易账户', 'api/form/income_expenses_amount_list'),
      cascade('所属分类', 'api/form/income_type_list', income),
      cascade('所属分类', 'api/form/expenses_type_list', expense),
      text('付款方', income),
      area('收款说明', income),
      radio('收款对象', ['合同支付', '指定收款方'], expense),
      picked('合同名称', when('收款对象', '合同支付')),
      text('收款方', expense),
      area('支出说明', expense),
      area('备注'),
      attachments(),
    ],
    { naming: ['收款说明', '支出说明'] },
  ),
  template(
    71,
    '保证金/押金',
    [
      text('描述', must),
      person('经办人'),
      text('联系方式'),
      money('缴交金额', must),
      date('缴交日期', must),
      date('应结退日期'),
      area('备注'),
      attachments(),
    ],
    { naming: ['描述'] },
  ),
  template(72, '发票夹', [text('发票夹名称', must), links('关联供应合同')], {
    application: '收发票',
    naming: ['发票夹名称'],
  }),
  template(73, '收发票', [picked('发票夹', must), text('开票方', must), ...invoice], {
    naming: ['发票号码', '开票方'],
  }),
  template(
    74,
    '开发票',
    [
      cascade('开票方', 'api/form/payee_payer_list?type=1', must),
      cascade('收票方', 'api/form/payee_payer_list?type=0', must),
      ...invoice,
    ],
    { naming: ['发票号码'] },
  ),
  template(
    75,
    '修订竣工图',
    [text('修订内容', must), area('描述'), driveFiles('相关图纸'), links(), attachments()],
    { naming: ['修订内容'] },
  ),
]
