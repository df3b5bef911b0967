/*
 * Writes sample ledgers of one kind into a project, each with three types and a run of uses.
 * Names, prices and amounts follow from the loop counters, not from chance. Rows go in from ledger
 * to types to use to line, because each needs the id of an earlier one.
 */
import { countPriceFun } from '../../../src/service/lineCost'
import { insert } from '../../core/insert'
import { day, nth, seconds, type RecordWriter } from '../../sample/writer'

export const teams = [
  '大勇木工班组',
  '老马钢筋班组',
  '李家砌筑班组',
  '宏图抹灰班组',
  '兄弟架子工班组',
  '向阳杂工班组',
]
export const yards = ['捷运工程机械', '大力塔机租赁', '老周挖机队', '宏达吊装', '顺风运输队', '永安泵车租赁']
export const machines = ['挖掘机', '汽车吊 25t', '混凝土泵车', '装载机', '自卸车', '压路机']
export const parts = ['3层梁板', '地下室顶板', '屋面', '外墙东立面', '基坑南侧', '样板层']
const trades = ['木工', '钢筋工', '砌筑工', '抹灰工', '架子工', '杂工']

/**
 * Distinct numbers give distinct phones: 3 gives 13900002021.
 */
export const phone = (number: number) => String(13_900_002_000 + number * 7)

const kinds = {
  labour: { names: teams, types: trades, price: 320 },
  machinery: { names: yards, types: machines, price: 1_600 },
}

/** Ledgers with priced types and a day's use every few days. */
export function addLedgers({ db, companyId, projectId }: RecordWriter, kind: keyof typeof kinds): void {
  const { names, types, price } = kinds[kind]
  // The project needs a member before this runs, since destructuring a missing row would throw.
  const { author } = db.get<{ author: number }>(
    'select user_id as author from project_members where project_id = ? order by id limit 1',
    projectId,
  )!
  for (let number = 0; number < 18; number++) {
    // With six names, numbers 0 to 5 get no suffix, and number 8 gets section 2 from floor(8 / 6)
    // + 1.
    const section = number < names.length ? '' : `（${Math.floor(number / names.length) + 1} 标段）`
    const ledger_id = insert(db, 'ledgers', {
      kind,
      company_id: companyId,
      project_id: projectId,
      title: `${nth(names, number)}${section}`,
      relate_man: nth(['赵大勇', '马德福', '李强'], number),
      relate_phone: phone(number),
      created_by: author,
      created_at: seconds(day(90 + number * 3)),
    })
    // The last type is used without a price.
    const priced = [price, price + 40, 0].map((cost, sort) => {
      // For labour the three types cost 320, 360 and nothing; both priced ones take 320 / 8 = 40
      // as work_add.
      const id = insert(db, 'ledger_types', {
        ledger_id,
        type_name: nth(types, number + sort),
        sort,
        work_day: cost ? String(cost) : '',
        work_add: cost ? String(price / 8) : '',
        status: cost ? 1 : 0,
      })
      return { id, rates: cost ? { work_day: String(cost), work_add: String(price / 8) } : undefined }
    })
    // The number of uses runs from 2 to 13: ledger 0 has 2, ledger 11 has 13 and ledger 12 has 2
    // again.
    for (let time = 0; time < 2 + (number % 12); time++) {
      // The priced types alternate, and the unpriced one comes up at time 6, so only ledgers with
      // at least seven uses have it.
      const type = nth(priced, time % 7 === 6 ? 2 : time % 2)
      const [days, hours] = [1 + (time % 3), time % 4]
      const use_time = day(95 + number * 3 + time * 19)
      const created_at = seconds(use_time) + 36_000
      const use = {
        work_day_num: String(days),
        work_add_num: String(hours),
        has_other_price: 0,
        other_price: '',
      }
      // The inner insert runs first and supplies the id of the use. For an unpriced type the
      // spread of undefined adds neither rates nor a price.
      insert(db, 'ledger_lines', {
        use_time_id: insert(db, 'ledger_uses', { ledger_id, use_time, created_by: author, created_at }),
        work_type_id: type.id,
        num: String(2 + (time % 4)),
        ...use,
        ...(type.rates && { ...type.rates, price_count: String(countPriceFun(use, type.rates)) }),
        desc: nth(parts, number + time),
      })
    }
  }
}
