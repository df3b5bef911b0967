/*
 * Writes sample records for the material side of a project: comparisons and supply contracts, then
 * stock, loans, issues and leftovers, and inquiries. Amounts and dates follow from the loop number
 * by fixed arithmetic instead of chance, so the same suppliers and materials give the same
 * figures. The functions share no state beyond the writer and the lists they are handed.
 */
import type { Database } from '../../../core/database'
import { nextId } from '../../../core/ids'
import { templateOf } from '../../forms/templates'
import { picked, type Material, type Supplier } from '../../libraries/samples/libraries'
import { day, linksTo, nth, seconds, whole, type RecordWriter } from '../../../sample/writer'

/**
 * The price is kept here as a number because the record's 合同价 is filled for just one kind of
 * contract.
 */
export type Contract = ReturnType<RecordWriter['add']> & { supplier: string; price: number }

/**
 * The position in this list is stored as check_status2, so another order would change the stored
 * numbers.
 */
const kinds = ['固定单价', '固定总价', '其他'] as const

export function addSupplyContracts(
  db: Database,
  writer: RecordWriter,
  suppliers: Supplier[],
  materials: Material[],
): Contract[] {
  const comparisons = materials.slice(0, 24).map((material, number) => {
    // Steps of 35 from 120 to 925. As 29 and 24 have no common factor, no two of the 24 rows get
    // the same quantity; number 1 gives 120 + 5 * 35 = 295.
    const quantity = 120 + ((number * 29) % 24) * 35
    // The list price lies five percent above the control price, and 图纸数量 stays between 30 below
    // and 29 above the listed quantity.
    const group = {
      清单数量: quantity,
      单位: material.unit,
      清单单价: (material.price * 1.05).toFixed(2),
      图纸数量: quantity - 30 + ((number * 11) % 60),
      控制单价: material.price.toFixed(2),
    }
    return writer.add('量价对比', day(35 + number * 3), {
      选择物料: picked(material),
      工程量单位: material.unit,
      ...group,
    })
  })
  const formId = templateOf('供应合同')?.id
  // The Set leaves one history row for each group, however many suppliers share it. The contracts
  // below use the same groups as their 标签.
  for (const tag of new Set(suppliers.map(({ group }) => group))) {
    db.run(
      `insert into form_history values (?, ?, ?, '标签', ?)`,
      writer.companyId,
      writer.projectId,
      formId,
      tag,
    )
  }
  return Array.from({ length: 24 }, (_, number) => {
    const supplier = nth(suppliers, number)
    const kind = nth(kinds, number)
    // Between 86,000 and 1,040,500, different for each contract; number 1 gives 86,000 + 17 *
    // 41,500 = 791,500.
    const price = 86_000 + ((number * 17) % 24) * 41_500
    const comparison = nth(comparisons, number)
    // Contracts 0 to 3 get state 2, 4 to 6 get 1 and the others 0. Only state 2 fills ext4, with
    // 98 percent of the price.
    const state = number < 4 ? 2 : number < 7 ? 1 : 0
    const values = {
      合同编号: `GYHT-2026-${String(number + 1).padStart(3, '0')}`,
      合同名称: `${supplier.name.replace(/(有限公司|经营部|商行)$/, '')}${supplier.group === '租赁' ? '租赁' : '供货'}合同`,
      供应商: whole({ value: supplier.name, cite_id: String(supplier.id) }),
      合同类型: kind,
      合同价: kind === '固定总价' ? String(price) : '',
      标签: supplier.group,
      经办人: '黄文斌',
      关联表单: linksTo({ ...comparison, name: nth(materials, number).name }),
    }
    const date = day(45 + number * 9)
    const record = writer.add('供应合同', date, values, {
      check_status2: [0, 1, 2][kinds.indexOf(kind)],
      check_status3: state,
      cite_id: comparison.id,
      ext3: seconds(date),
      ext4: state === 2 ? String(Math.round(price * 0.98)) : '',
    })
    return { ...record, supplier: supplier.name, price }
  })
}

const borrowers = ['大勇木工班组', '老马钢筋班组', '宏图抹灰班组', '顺安消防安装队', '美居装饰施工队']

export function addStock(writer: RecordWriter, materials: Material[]): void {
  // Loans and issues below pick from this same slice, so they name only materials that were put
  // into stock.
  const stocked = materials.slice(0, 22)
  stocked.forEach((material, number) => {
    const date = day(50 + number * 5)
    const values = {
      '名称/规格': picked(material),
      入库数量: String(80 + ((number * 31) % 22) * 15),
      入库日期: date,
      库管员: '黄文斌',
      验收人: '孙丽',
    }
    // Numbers 3, 10 and 17 get 400 in ext4, which is more than the largest 入库数量, 80 + 21 * 15 =
    // 395.
    writer.add('库存', date, values, { ext1: material.id, ext4: number % 7 === 3 ? 400 : 0 })
  })
  for (let number = 0; number < 22; number++) {
    const date = day(95 + number * 9)
    // The time until the planned return grows with the number, from 15 days for the first loan to
    // 36 for the last.
    const back = day(110 + number * 10)
    // Loans and issues share this: column names the field for the amount, and the callback adds
    // fields that may depend on it. Odd numbers give two rows, even ones a single row.
    const rows = (column: string, quantity: (amount: number) => object) =>
      [0, 1].slice(0, 1 + (number % 2)).map((offset) => {
        const { id, name, unit } = nth(stocked, number + offset * 5)
        const amount = 3 + ((number + offset) % 8)
        const item = { '名称/规格': name, id, form_unit: unit, tag_type: 2 }
        return { ...item, [column]: String(amount), ...quantity(amount) }
      })
    const party = nth(borrowers, number)
    const isBack = number < 8
    // The first eight loans are back in full: gh_num repeats the lent amount, and check_status
    // below becomes 1.
    const lent = rows('借出数量', (gh_num) => (isBack ? { gh_num } : {}))
    const loan = {
      借用方: party,
      借用人: '赵大勇',
      联系电话: '13900002000',
      借出日期: date,
      计划归还: back,
      物资: lent,
    }
    writer.add('借用/归还', date, loan, {
      ext2: seconds(date),
      ext3: seconds(back),
      check_status: Number(isBack),
    })

    const fee = 150 + number * 35
    const issued = rows('领用数量', () => ({ 待结费用: String(fee) }))
    // The total has to match the rows, each of which carries the whole fee: number 1 has two rows
    // at 185, so 370.
    const price1 = issued.length * fee
    const issue = { 领用日期: date, 领用方: party, 领用人: '马德福', 物资: issued }
    // Only the first nine issues are settled; the others go without check_status and ext6.
    const settled = number < 9 ? { check_status: 1, ext6: '从工程款中扣除' } : {}
    writer.add('领用', date, issue, { price1, ...settled })

    const left = {
      '名称/规格': nth(materials, number).name,
      剩余数量: String(5 + number),
      单位: nth(materials, number).unit,
    }
    const leftover = { 统计日期: date, 经办人: '黄文斌', 联系电话: '13800000008', 余料信息: [left] }
    writer.add('余料信息', date, leftover, { ext3: seconds(date) })
  }
}

const inquiries = [
  '钢材一批',
  '商品混凝土 C35',
  '外墙保温分包',
  '防水工程分包',
  '抹灰劳务',
  '砌筑劳务',
  '塔吊租赁',
  '垃圾清运',
]

export function addInquiries(db: Database, writer: RecordWriter): void {
  // Types come in pairs, 1, 1, 2, 2 up to 4, 4, and then start again. The texts repeat after
  // eight, so number 8 reads 钢材一批（第 2 次）.
  for (let number = 0; number < 20; number++) {
    db.run(
      `insert into inquiries (id, company_id, project_id, type, content, updated_by, updated_at)
       values (?, ?, ?, ?, ?, (select user_id from project_members where project_id = ?3 order by id limit 1), ?)`,
      nextId(db),
      writer.companyId,
      writer.projectId,
      1 + (Math.floor(number / 2) % 4),
      `${nth(inquiries, number)}${number < inquiries.length ? '' : `（第 ${Math.floor(number / inquiries.length) + 1} 次）`}`,
      seconds(day(30 + number * 9)),
    )
  }
}
