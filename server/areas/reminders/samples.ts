import type { User } from '../../core/family'
import { nextId } from '../../core/ids'
import { now } from '../../core/time'
import type { Sample } from '../../sample/sample'
import { nth } from '../../sample/writer'
import { noteOperation } from '../records/operationRecords'

const HOUR = 3600

interface SampleReminder {
  name: string
  content?: string
  /** Hours from now; without them there is no time. */
  due?: number
  isDone?: boolean
}

const reminders: SampleReminder[] = [
  { name: '通知监理验收五层钢筋', content: '提前 24 小时报验，带上自检记录。', due: -3 },
  { name: '塔吊限位器复检', content: '联系检测单位，现场留人配合。', due: 20 },
  { name: '本月工程款资料交财务', content: '进度确认单、发票、考勤汇总各一份。', due: 52 },
  { name: '混凝土试块送检', content: '3 号楼四层梁板，28 天强度。', due: 120 },
  { name: '补办夜间施工许可' },
  { name: '更换办公区灭火器', due: -70, isDone: true },
  { name: '与甲方核对签证单', content: '共 7 份，带原件。', due: -120, isDone: true },
]

/** What every project department of the sample company has to remember. */
export const sampleReminders: Sample = ({ db }) => {
  const projects = db.all<{ id: number; company_id: number }>(
    'select id, company_id from projects order by id',
  )
  db.transaction(() =>
    projects.forEach(({ id: project_id, company_id }, place) => {
      const people = db.all<User>(
        `select u.id, u.username, u.mobile from project_members m join users u on u.id = m.user_id
         where m.project_id = ? order by m.id`,
        project_id,
      )
      // The first has all of them, the others one each.
      const wanted = place ? [nth(reminders, place)] : reminders
      wanted.forEach(({ name, content = ' ', due, isDone = false }, number) => {
        const user = nth(people, number)
        if (!user) return
        const id = nextId(db)
        const time = due === undefined ? 0 : Math.round((now() + due * HOUR) / 1800) * 1800
        db.run(
          `insert into reminders (id, company_id, project_id, name, content, status, is_remind, remind_time,
             created_by) values (?, ?, ?, ?, ?, ?, ?, ?, ?)`,
          id,
          company_id,
          project_id,
          name,
          content,
          isDone,
          due !== undefined,
          time,
          user.id,
        )
        noteOperation({ db, user }, { company_id, project_id }, id, '新建了提醒事项', now() - 6 * 24 * HOUR)
      })
    }),
  )
}
