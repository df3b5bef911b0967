/*
 * Generates sample registers of sporadic labour and machinery with their usage records, and
 * exports the name lists and the phone maker it draws on. Both kinds go through the same loop
 * body; a tuple supplies the titles, the names and the label of the date field. A register is
 * written before its uses, since they store its id, and counted after them.
 */
import { countUse } from '../../forms/registers'
import type { Database } from '../../../core/database'
import { templateOf } from '../../forms/templates'
import { day, nth, seconds, type RecordWriter } from '../../../sample/writer'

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
export const parts = ['3 层梁板', '地下室顶板', '屋面', '外墙东立面', '基坑南侧', '样板层']

/**
 * Steps of 7 keep the numbers distinct: 0 gives 13900002000, 19 gives 13900002133.
 */
export const phone = (number: number) => String(13_900_002_000 + number * 7)

/** The registers of sporadic work, each with its usage records. */
export function addRegisters(db: Database, writer: RecordWriter): void {
  for (let number = 0; number < 20; number++) {
    for (const [title, use, names, dateField] of [
      ['零星人工', '零星人工-添加用工记录', teams, '用工日期'],
      ['零星机械', '零星机械-添加使用记录', yards, '使用日期'],
    ] as const) {
      const season = nth(['春季', '汛期', '暑期', '冬季'], number)
      const values = {
        登记簿名称: `${nth(names, number)}${season}登记簿`,
        联系人: nth(['赵大勇', '马德福', '李强'], number),
      }
      const register = writer.add(title, day(40 + number), { ...values, 联系电话: phone(number) })
      for (let time = 0; time <= number % 5; time++) {
        const date = day(60 + number * 11 + time * 3)
        // One object serves both usage forms, so it holds labour and machine fields together; just
        // the date's key changes with the form.
        const used = {
          '区域/部位': nth(parts, number + time),
          描述: nth(['清理积水', '材料二次搬运', '临边防护修复'], time),
          [dateField]: date,
          人数: String(2 + time),
          工日: String(1.5 + time),
          机械名称: nth(machines, number + time),
          用时: String(3.5 + time),
          确认人: '马超群',
        }
        writer.add(use, date, used, { ext1: register.id, ext5: seconds(date) })
      }
      // The use title has to be one that templateOf knows, as its result is taken without a check.
      countUse(db, templateOf(use)!, String(register.id))
    }
  }
}
