/*
 * Fills a project with sample money: the choices of its drop-downs, entries of income and expense,
 * invoice folders, and received and issued invoices. addMoney stores the choices first, because
 * entries and issued invoices refer to them by id through chosen. The folders come before the
 * received invoices, which take their folder's id and supplier. Amounts are worked out from the
 * running number alone, so they stay the same from run to run.
 */
import type { CascadeEntry } from '../../../../src/service/types/formField'
import type { Database } from '../../../core/database'
import { nextId } from '../../../core/ids'
import type { Contract } from '../../materials/samples/purchasing'
import { day, linksTo, nth, seconds, whole, type RecordWriter } from '../../../sample/writer'

const choices = {
  income: { 工程款: ['进度款', '预付款', '结算款'], 其他收入: ['废料处理', '罚款收入'] },
  expense: {
    材料费: ['钢筋', '混凝土', '辅材'],
    人工费: ['班组工资', '零星用工'],
    机械费: ['租赁', '油料'],
    管理费: [],
  },
  account: { '工行基本户 0001': [], 农民工工资专户: [], 备用金: [] },
  issuer: { 青禾建设工程有限公司: [] },
  recipient: { 滨江城建开发有限公司: [], 滨江物业服务有限公司: [] },
}

type Kind = keyof typeof choices

/** What the drop-downs of the project department's money offer. */
function addChoices(db: Database, projectId: number): Record<Kind, CascadeEntry[]> {
  // The row of a parent is written before those below it, since its new id becomes their p_id; 0
  // marks an entry at the top.
  const add = (kind: string, title: string, p_id: number): CascadeEntry => {
    const id = nextId(db)
    db.run(
      'insert into form_choices (id, project_id, kind, p_id, title) values (?, ?, ?, ?, ?)',
      id,
      projectId,
      kind,
      p_id,
      title,
    )
    return { id, title, children: [] }
  }
  const entries = Object.entries(choices).map(([kind, titles]) => [
    kind,
    Object.entries<string[]>(titles).map(([title, below]) => {
      const entry = add(kind, title, 0)
      return { ...entry, children: below.map((name) => add(kind, name, Number(entry.id))) }
    }),
  ])
  return Object.fromEntries(entries) as Record<Kind, CascadeEntry[]>
}

/** A chosen entry, stored by its ids. */
const chosen = (arr: CascadeEntry[], number: number, sub = number) => {
  const entry = nth(arr, number)
  // sub follows number unless it is given: in the income list, number 1 picks 其他收入 and below it
  // 罚款收入. An entry such as 管理费 has nothing below it, so its value1 stays empty.
  const below = entry.children?.length ? String(nth(entry.children, sub).id) : ''
  return whole({ value: String(entry.id), value1: below, arr, arr1: entry.children })
}

export function addMoney(db: Database, writer: RecordWriter, contracts: Contract[]): void {
  const lists = addChoices(db, writer.projectId)
  for (let number = 0; number < 42; number++) {
    const date = day(40 + number * 7)
    const isIncome = number % 4 === 0
    // Income grows steadily: number 4 gives 1_108_000. Expenses jump up and down: number 1 gives
    // 8_600 + 23 * 6_150 = 150_050, number 2 wraps round to 8_600 + 4 * 6_150 = 33_200. As 23 and
    // 42 share no factor, no step comes up twice in 42 entries.
    const amount = String(isIncome ? 900_000 + number * 52_000 : 8_600 + ((number * 23) % 42) * 6_150)
    const account = nth(lists.account, number)
    // Most of what is spent goes to the suppliers.
    const contract = number % 4 === 3 ? undefined : nth(contracts, number)
    const paid = contract && {
      收款对象: '合同支付',
      合同名称: contract.name.split('  ').at(-1),
      收款方: contract.supplier,
      支出说明: '按合同约定支付货款',
    }
    const common = { 收支类型: isIncome ? '收入' : '支出', 交易账户: chosen(lists.account, number) }
    // Income falls on multiples of four, so number / 4 is whole and moves on by one category each
    // time. An expense under a contract counts as 材料费, one without as 人工费, and number then picks
    // the entry below.
    const values = isIncome
      ? {
          收款日期: date,
          收款金额: amount,
          付款方: '滨江城建开发有限公司',
          收款说明: `${date.slice(0, 7)} 工程进度款`,
          所属分类: chosen(lists.income, number / 4),
        }
      : {
          支出日期: date,
          支出金额: amount,
          ...(paid ?? { 收款对象: '指定收款方', 收款方: '大勇木工班组', 支出说明: '支付班组工资' }),
          所属分类: chosen(lists.expense, paid ? 0 : 1, number),
        }
    // The kind decides between price1 and price2 and sets check_status to match. A contract is at
    // hand for income too, because number % 4 is 0 there, so ext4 has to ask for the kind before
    // it takes the contract's id.
    writer.add(
      '收支明细',
      date,
      { ...common, ...values },
      {
        check_status: isIncome ? 1 : 2,
        [isIncome ? 'price1' : 'price2']: amount,
        ext3: seconds(date),
        ext4: (!isIncome && contract?.id) || '',
        ext5: account.title,
      },
    )
  }
  addInvoices(writer, contracts, lists)
}

function addInvoices(writer: RecordWriter, contracts: Contract[], lists: Record<Kind, CascadeEntry[]>): void {
  // The total already includes the tax, so the net sum is found first: 12_800 at 13% is 12_800 /
  // 1.13 * 0.13, which gives '1472.57'.
  const tax = (total: number, rate: number) => ((total / (1 + rate / 100)) * (rate / 100)).toFixed(2)
  const invoice = (number: number, total: number) => {
    const rate = nth([13, 9, 6], number)
    const date = day(60 + number * 7)
    const values = {
      发票类型: number % 4 === 3 ? '普通发票' : '专用发票',
      发票号码: String(26_332_000_000 + number * 7_919),
      开票日期: date,
      税率: String(rate),
      价税合计: String(total),
      税额: tax(total, rate),
    }
    return { date, values, columns: { price1: total, price2: tax(total, rate) } }
  }
  // Name and contract are kept beside what writer.add returns, because the received invoices below
  // take their issuer from them.
  const folders = contracts.slice(0, 16).map((contract, number) => {
    const name = `${contract.supplier}发票夹`
    const links = { 发票夹名称: name, 关联供应合同: linksTo(contract) }
    return {
      ...writer.add('发票夹', day(55 + number * 4), links, { ext4: name, cite_id: contract.id }),
      name,
      contract,
    }
  })
  for (let number = 0; number < 40; number++) {
    const folder = nth(folders, number)
    const { date, values, columns } = invoice(number, 12_800 + ((number * 19) % 40) * 5_400)
    const from = { 发票夹: folder.name, 开票方: folder.contract.supplier }
    writer.add(
      '收发票',
      date,
      { ...values, ...from },
      { ...columns, ext1: folder.id, ext2: seconds(date), ext3: from.开票方 },
    )
  }
  for (let number = 0; number < 20; number++) {
    // A doubled number is even, so number % 4 is never 3 and all of these become 专用发票.
    const { date, values, columns } = invoice(number * 2, 1_250_000 + number * 86_000)
    // The condition serves as an index: numbers 5, 11 and 17 give 1, the second recipient, and the
    // others 0.
    const [issuer, recipient] = [nth(lists.issuer, 0), nth(lists.recipient, Number(number % 6 === 5))]
    const parties = {
      开票方: chosen(lists.issuer, 0),
      收票方: chosen(lists.recipient, Number(number % 6 === 5)),
    }
    // The first 13 are signed for on the day of the invoice; the other 7 are added without these
    // columns.
    const signed = number < 13 ? { check_status: 1, ext1: date, ext2: '沈国平' } : {}
    const names = { ext3: issuer.title, ext4: seconds(date), ext5: recipient.title }
    writer.add('开发票', date, { ...values, ...parties }, { ...columns, ...names, ...signed })
  }
}
