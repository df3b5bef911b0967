/*
 * Fills a project with two kinds of sample bookkeeping for labour and machine work. addRegisters
 * goes through the RecordWriter, so its registers and uses are form records, with each use tied to
 * its register by id. addLedgers writes rows straight into the ledger tables, parents before
 * children: a ledger, its three types, then the uses with one line each. Everything derives from
 * loop counters, so names, dates and amounts come out the same on each run.
 */
import { countUse } from '../../families/forms/registers'
import type { Database } from '../../core/database'
import { nextId } from '../../core/ids'
import { templateOf } from '../../templates'
import { day, nth, seconds, type RecordWriter } from './writer'

const teams = [
  '大勇木工班组',
  '老马钢筋班组',
  '李家砌筑班组',
  '宏图抹灰班组',
  '兄弟架子工班组',
  '向阳杂工班组',
]
const yards = ['捷运工程机械', '大力塔机租赁', '老周挖机队', '宏达吊装', '顺风运输队', '永安泵车租赁']
const machines = ['挖掘机', '汽车吊 25t', '混凝土泵车', '装载机', '自卸车', '压路机']
const trades = ['木工', '钢筋工', '砌筑工', '抹灰工', '架子工', '杂工']
const parts = ['3 层梁板', '地下室顶板', '屋面', '外墙东立面', '基坑南侧', '样板层']

const phone = (number: number) => String(13_900_002_000 + number * 7)

/** The registers of sporadic work, each with its usage records. */
export function addRegisters(db: Database, writer: RecordWriter): void {
  for (let number = 0; number < 20; number++) {
    // The name lists have six entries and the seasons four, so titles repeat after twelve:
    // register 12 is named like register 0.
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
      // A register gets one to five uses: number 0 has one, number 4 has five, number 5 one again.
      for (let time = 0; time <= number % 5; time++) {
        const date = day(60 + number * 11 + time * 3)
        // One object serves both titles, with labour and machine values together; just the key of
        // the date differs.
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
      // Runs once for a register, after its uses are written.
      countUse(db, templateOf(use)!, String(register.id))
    }
  }
}

/** The ledgers with priced types and a day's use every few days. */
export function addLedgers(db: Database, { companyId, projectId }: RecordWriter): void {
  // The project needs at least one member, or this throws before a ledger is written.
  const author = db.get<{ user_id: number }>(
    'select user_id from project_members where project_id = ? order by id limit 1',
    projectId,
  )!.user_id
  for (let number = 0; number < 18; number++) {
    for (const [kind, names, types, price] of [
      ['labour', teams, trades, 320],
      ['machinery', yards, machines, 1_600],
    ] as const) {
      const ledger = nextId(db)
      // A name that comes round again gets a section number: 7 gives the second name with section
      // 2, as 7 / 6 rounds down to 1.
      const title = `${nth(names, number)}${number < names.length ? '' : `（${Math.floor(number / names.length) + 1} 标段）`}`
      db.run(
        `insert into ledgers (id, kind, company_id, project_id, title, relate_man, relate_phone, created_by)
         values (?, ?, ?, ?, ?, ?, ?, ?)`,
        ledger,
        kind,
        companyId,
        projectId,
        title,
        nth(['赵大勇', '马德福', '李强'], number),
        phone(number),
        author,
      )
      const priced = [0, 1, 2].map((place) => {
        const id = nextId(db)
        // The third type has no prices and costs 0, so its lines leave the amount empty.
        const counts = place < 2
        db.run(
          `insert into ledger_types (id, ledger_id, type_name, work_day, work_add, status, sort)
           values (?, ?, ?, ?, ?, ?, ?)`,
          id,
          ledger,
          nth(types, number + place),
          counts ? String(price + place * 40) : '',
          counts ? String(price / 8) : '',
          counts,
          place,
        )
        return { id, cost: counts ? price + place * 40 : 0 }
      })
      for (let time = 0; time < 2 + (number % 12); time++) {
        // Uses alternate between the two priced types, and the seventh takes the unpriced one.
        const type = nth(priced, time % 7 === 6 ? 2 : time % 2)
        const [days, hours] = [1 + (time % 3), time % 4]
        const use = nextId(db)
        const date = day(95 + number * 3 + time * 19)
        db.run(
          'insert into ledger_uses (id, ledger_id, use_time, created_by, created_at) values (?, ?, ?, ?, ?)',
          use,
          ledger,
          date,
          author,
          seconds(date) + 36_000,
        )
        // Hours cost an eighth of the base price on either type. The second labour use has 2 days
        // at 360 and 1 hour at 40, which makes 760.
        db.run(
          `insert into ledger_lines (id, use_time_id, work_type_id, num, work_day_num, work_add_num, price_count, "desc")
           values (?, ?, ?, ?, ?, ?, ?, ?)`,
          nextId(db),
          use,
          type.id,
          String(2 + (time % 4)),
          String(days),
          String(hours),
          type.cost ? String(days * type.cost + hours * (price / 8)) : '',
          nth(parts, number + time),
        )
      }
    }
  }
}
