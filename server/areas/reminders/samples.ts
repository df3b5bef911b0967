/*
 * Fills the project departments with sample reminders, with times counted from now so that some
 * are overdue and others still ahead. They are stored through storeReminder, as those of real
 * calls are, which also notes the deed for each. Everything runs in one transaction, so a failure
 * leaves no half of it.
 */
import { now } from '../../core/time'
import type { Sample } from '../../sample/sample'
import { sampleSites } from '../../sample/sites'
import { nth } from '../../sample/writer'
import { storeReminder } from './write'

const HOUR = 3600

interface SampleReminder {
  name: string
  content?: string
  /** Hours from now; without them there is no time. */
  due?: number
  isDone?: boolean
}

const reminders: SampleReminder[] = [
  { name: '通知监理验收五层钢筋', content: '提前24小时报验，带上自检记录。', due: -3 },
  { name: '塔吊限位器复检', content: '联系检测单位，现场留人配合。', due: 20 },
  { name: '本月工程款资料交财务', content: '进度确认单、发票、考勤汇总各一份。', due: 52 },
  { name: '混凝土试块送检', content: '3号楼四层梁板，28天强度。', due: 120 },
  { name: '补办夜间施工许可' },
  { name: '更换办公区灭火器', due: -70, isDone: true },
  { name: '与甲方核对签证单', content: '共7份，带原件。', due: -120, isDone: true },
]

/** What every project department has to remember: the first all of it, the others one thing each. */
export const sampleReminders: Sample = ({ db }) =>
  db.transaction(() =>
    sampleSites(db).forEach(({ place, people }, site) => {
      // Site 0 is falsy and gets the full list; the others get one reminder picked by their
      // number.
      const wanted = site ? [nth(reminders, site)] : reminders
      wanted.forEach(({ name, content = ' ', due, isDone }, number) => {
        const half = 1800
        // Rounded to the nearest half hour: a time that falls on 10:10 becomes 10:00, and 10:20
        // becomes 10:30.
        const remind_time = due === undefined ? 0 : Math.round((now() + due * HOUR) / half) * half
        const reminder = {
          name,
          content,
          is_remind: due !== undefined,
          remind_time,
          is_together: false,
          file_arr: '[]',
        }
        // Dated six days back, so that even the reminder due 120 hours ago was written before its
        // time.
        const since = now() - 6 * 24 * HOUR
        const id = storeReminder({ db, user: nth(people, number) }, place, reminder, 0, since)
        // storeReminder doesn't set a status and a new row starts with 0, so finished ones are
        // marked afterwards.
        if (isDone) db.run('update reminders set status = 1 where id = ?', id)
      })
    }),
  )
