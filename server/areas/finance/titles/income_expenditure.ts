/*
 * Describes the form for money that comes in or goes out, with two sets of fields of which 收支类型
 * shows one. When an entry is saved, complete derives columns from the fields: the chosen
 * categories go to ext1 and ext2, and the amount and contract that don't belong to the chosen kind
 * are emptied. The sample writes 42 entries of the same form, taking contracts from those already
 * made for 供应合同, so these have to be written first.
 */
import { moneyKinds } from '../../../../src/service/moneyKinds'
import { day, nth, seconds, textIn } from '../../../sample/writer'
import { fieldOf, valueOf } from '../../forms/fields'
import {
  area,
  attachments,
  cascade,
  date,
  money,
  must,
  picked,
  radio,
  text,
  when,
} from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'
import { takePresentNames } from '../presentNames'
import { choicesOf, chosen } from '../sampleChoices'

/**
 * Spread into a field, these tie it to one answer of 收支类型; complete looks for the same condition
 * in showwhere.
 */
const income = when('收支类型', '收入')
const expense = when('收支类型', '支出')

/** What is spent on others than suppliers: its big and small category, if any, who gets it, and what for. */
const others = [
  [1, 0, '大勇木工班组', '支付班组工资'],
  [2, 0, '恒力机械租赁有限公司', '塔吊月租金'],
  [1, 1, '周边零工', '清理场地的零星用工'],
  [3, 0, '办公用品店', '项目部办公费'],
  [0, 0, '项目部食堂', '食堂采购，待分类'],
] as const

export const incomeAndExpenses = template(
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
  {
    naming: ['收款说明', '收款日期', '支出说明', '支出日期'],
    named: ['ext5'],
    check: takePresentNames,
    // What the service has booked an entry for.
    own: ['cite_id'],
    // Changes both arguments in place and returns nothing.
    complete: (columns, fields) => {
      const kind = valueOf(fields, '收支类型')
      // Two fields bear the title 所属分类, and fieldOf would give the first, that of incomes, for an
      // expense too. The condition tells them apart.
      const category = fields.find(
        (field) => field.title === '所属分类' && field.showwhere === `收支类型|${kind}`,
      )
      // The small category is sought only under the big one that was found. With no choice, or an
      // id that isn't in the list, the columns become empty texts.
      if (category?.type === '动态下拉框') {
        const main = category.arr?.find((entry) => String(entry.id) === String(category.value))
        const sub = main?.children?.find((entry) => String(entry.id) === String(category.value1))
        columns.ext1 = String(main?.id ?? '')
        columns.ext2 = String(sub?.id ?? '')
      }
      // An income keeps price1 and an expense price2. Emptying the other stops an entry that
      // changed its kind from counting in both sums.
      columns[kind === '收入' ? 'price2' : 'price1'] = ''
      // What is no longer paid on a contract doesn't count there.
      if (kind === '收入' || valueOf(fields, '收款对象') !== '合同支付') {
        // The id in the column and the name in the field go together, or the entry would still
        // show a contract that it no longer counts for.
        columns.ext4 = ''
        Object.assign(fieldOf(fields, '合同名称') ?? {}, { value: '' })
      }
    },
    sample(writer) {
      const lists = choicesOf(writer)
      for (let number = 0; number < 42; number++) {
        const date = day(40 + number * 7)
        // Numbers 0, 4, 8 and so on are incomes; of these 8, 24 and 40 are scrap sales, so number
        // 8 brings 3,600 + 8 × 185 = 5,080.
        const isIncome = number % 4 === 0
        const isScrap = number % 16 === 8
        const amount = String(
          isScrap
            ? 3_600 + number * 185
            : isIncome
              ? 900_000 + number * 52_000
              : 8_600 + ((number * 23) % 42) * 6_150,
        )
        // Most of what is spent goes to the suppliers.
        const contract = isIncome || number % 4 === 3 ? undefined : nth(writer.made('供应合同'), number)
        // Used where an expense has no contract, which is at 3, 7, 11 and so on. Dividing by 4
        // turns these into 0, 1, 2, so that the rows follow one another.
        const [main, small, party, purpose] = nth(others, Math.floor(number / 4))
        const paid = contract
          ? {
              收款对象: '合同支付',
              合同名称: textIn(contract.values.合同名称),
              收款方: textIn(contract.values.供应商),
              支出说明: `支付${textIn(contract.values.合同名称).replace('供货合同', '')}货款`,
            }
          : { 收款对象: '指定收款方', 收款方: party, 支出说明: purpose }
        // A row of others with 0 as its big category gets no 所属分类, so that the sample has
        // uncategorised expenses too.
        const values = isIncome
          ? {
              收支类型: '收入',
              收款日期: date,
              收款金额: amount,
              付款方: isScrap ? '城东废品回收站' : '滨江城建开发有限公司',
              收款说明: isScrap
                ? '废钢筋、旧模板变卖'
                : `${date.slice(0, 7)} ${nth(['工程进度款', '工程预付款', '阶段结算款'], number / 4)}`,
              所属分类: isScrap ? chosen(lists.income, 1, 0) : chosen(lists.income, 0, number / 4),
            }
          : {
              收支类型: '支出',
              支出日期: date,
              支出金额: amount,
              ...paid,
              ...(contract && { 所属分类: chosen(lists.expense, 0, number) }),
              ...(main > 0 && !contract && { 所属分类: chosen(lists.expense, main, small) }),
            }
        // Gives the status and the amount column that belong to the kind, so that the columns
        // agree with the fields.
        const kind = moneyKinds[isIncome ? 'income' : 'expense']
        writer.add(
          '收支明细',
          date,
          { ...values, 交易账户: chosen(lists.account, number) },
          {
            check_status: kind.status,
            [kind.amount]: amount,
            ext3: seconds(date),
            ext4: contract?.id ?? '',
            ext5: nth(lists.account, number).title,
          },
        )
      }
    },
  },
)
