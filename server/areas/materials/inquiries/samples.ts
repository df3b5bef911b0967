/*
 * Fills a sample project with twenty inquiries and up to three quotes for each, by inserting rows
 * directly, without rights checks or messages. The suppliers have to be written before, because
 * quotes look up their ids among the records already made.
 */
import { insert } from '../../../core/insert'
import { day, nth, seconds, type RecordWriter } from '../../../sample/writer'
import { addExtra, quoteExtras } from '../../../../src/service/extras'
import { sellers } from '../../libraries/samples'
import { receivers } from '../sampleIssues'

/**
 * A group that sellers doesn't have gives an empty list, and so an inquiry without quotes.
 */
const named = (group: string) => sellers.find(([name]) => name === group)?.[1] ?? []

/** What was asked for, by its kind, with a price, its unit, and who was asked. */
const inquiries: [type: number, content: string, price: number, unit: string, suppliers: string[]][] = [
  [1, '螺纹钢 HRB400E 一批', 3860, '吨', named('钢材')],
  [1, '商品混凝土 C35', 435, 'm³', named('混凝土')],
  [2, '外墙保温分包', 118, '㎡', named('防水保温')],
  [2, '防水工程分包', 46, '㎡', named('防水保温')],
  [3, '抹灰劳务', 23.5, '㎡', receivers],
  [3, '砌筑劳务', 285, 'm³', receivers],
  [4, '塔吊租赁', 26800, '月', named('租赁')],
  [4, '垃圾清运', 380, '车', named('其他')],
]

/** Inquiries are no form records; they have tables of their own. */
export function addInquiries(writer: RecordWriter): void {
  const { db, companyId, projectId } = writer
  const known = writer.made('供应商库')
  const people = db.all<{ user_id: number }>(
    'select user_id from project_members where project_id = ? order by id limit 5',
    projectId,
  )
  for (let number = 0; number < 20; number++) {
    const [type, content, price, unit, asked] = nth(inquiries, number)
    // The eight kinds repeat: number 17 gives floor(17 / 8) + 1 = 3, so its content is marked as
    // the third time.
    const round = Math.floor(number / inquiries.length) + 1
    const { user_id } = nth(people, number)
    // Shared by an inquiry and its quotes, so both carry the same person and time.
    const change = { updated_by: user_id, updated_at: seconds(day(30 + number * 9)) + number * 1000 }
    const object_id = insert(db, 'inquiries', {
      company_id: companyId,
      project_id: projectId,
      type,
      content: round > 1 ? `${content}（第 ${round} 次）` : content,
      desc: number % 2 ? '' : '含送货到场，按月结算，请注明供货周期',
      created_by: user_id,
      ...change,
    })
    // The remainder decides how many are asked, from 0 to 3, so that inquiries without quotes
    // appear too.
    asked.slice(0, number % 4).forEach((supplier_title, place) => {
      // Made anew for each quote, because the entries are changed right below.
      const extras = quoteExtras()
      extras.slice(0, 2).forEach(addExtra)
      extras[1]!.options![1]!.value = 13
      // Each further supplier asks 2.5 percent more: 3860 becomes 3956.50 and then 4053.00. Only
      // the second can be recommended, so a recommended quote is never the lowest here. A name
      // missing from the library gets supplier 0.
      insert(db, 'inquiry_quotes', {
        object_id,
        supplier_id: known.find(({ values }) => values.供应商名称 === supplier_title)?.id ?? 0,
        supplier_title,
        price: (price * (1 + place * 0.025)).toFixed(2),
        unit,
        additional: JSON.stringify(extras),
        recommended_at: number % 3 && place === 1 ? change.updated_at : 0,
        ...change,
      })
    })
  }
}
