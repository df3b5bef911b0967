import type { User } from '../../core/family'
import { nextId } from '../../core/ids'
import { dawnOf, dayOf, now } from '../../core/time'
import { sampleFiles } from '../../sample/files'
import { places } from '../../sample/places'
import type { Sample } from '../../sample/sample'
import { nth } from '../../sample/writer'
import { noteOperation } from '../records/operationRecords'

const HOUR = 3600
const DAY = 24 * HOUR
const DAYS = 25

const works = [
  '浇筑五层梁板混凝土 86m³，坍落度抽检 3 次均合格，17:20 收面完成。\n夜间安排 2 人覆膜养护。',
  '钢筋绑扎完成约七成，监理下午抽查，锚固长度有两处不足，当场整改。',
  '砌体样板验收通过，明天起全面展开。砂浆试块已留置一组。',
  '上午小雨停工两小时，下午恢复外架搭设，连墙件按两步三跨设置。',
  '到场 HRB400 钢筋 32 吨，炉批号与质保书核对无误，已取样送检。',
  '塔吊月检：更换一处钢丝绳，限位器试验正常。检查记录已交安全员。',
  '与水电班组核对预埋套管位置，图纸与现场差 5cm，已发联系单。',
]

/** What the people of the first project department have noted on the last working days. */
export const sampleLogs: Sample = async (service) => {
  const { db } = service
  const files = JSON.stringify(await sampleFiles(service))
  const project = db.get<{ id: number; company_id: number }>(
    'select id, company_id from projects order by id',
  )
  if (!project) return
  const place = { company_id: project.company_id, project_id: project.id }
  const people = db.all<User>(
    `select u.id, u.username, u.mobile from project_members m join users u on u.id = m.user_id
     where m.project_id = ? order by m.id`,
    project.id,
  )
  const today = dawnOf(dayOf(now()))!

  function write(user: User, day: number, number: number) {
    const id = nextId(db)
    const time = Math.min(
      today - day * DAY + (16 + (number % 3)) * HOUR + number * 60,
      Math.floor(now() / 60) * 60 - 60,
    )
    db.run(
      `insert into work_logs (id, company_id, project_id, user_id, time, content, attachment, created_at)
       values (?, ?, ?, ?, ?, ?, ?, ?)`,
      id,
      place.company_id,
      place.project_id,
      user.id,
      time,
      `${nth(places, number)}：${nth(works, number)}`,
      number % 4 ? '[]' : files,
      time,
    )
    noteOperation({ db, user }, place, id, '新建了日志', time)
  }

  db.transaction(() => {
    for (let day = DAYS; day >= 0; day--) {
      // Sundays are free.
      if (new Date((today - day * DAY + DAY / 2) * 1000).getUTCDay() === 0) continue
      people.slice(0, 4).forEach((user, index) => {
        if ((day + index) % 2 === 0) write(user, day, day + index * 3)
      })
    }
  })
}
