/*
 * Fills the first project department with notices, messages and follows for a sample service.
 * Notices are published through the same function as real ones, then messages are told for the
 * newest form records, follows are added, and finally all messages are renumbered by time. The
 * follows come after the telling, so they add no receivers to it. The renumbering must come last,
 * since it works on whatever messages stand by then.
 */
import type { Database } from '../../core/database'
import type { User } from '../../core/family'
import { nextId } from '../../core/ids'
import { viewersOf } from '../../core/rights'
import { now } from '../../core/time'
import { sampleFiles } from '../../sample/files'
import type { Sample } from '../../sample/sample'
import { nth } from '../../sample/writer'
import { findRecord, templateOfRecord } from '../forms/records'
import { publishNotice } from './notices/write'
import { tell } from './tell'

const DAY = 24 * 3600

/**
 * The newest stands first, and daysAgo may be a fraction: 0.1 is 8640 seconds, or 2.4 hours.
 */
const notices: [type: 1 | 2, title: string, content: string, daysAgo: number][] = [
  [
    1,
    '明日停水4小时，请提前蓄水',
    '市政管网检修，明天8:00至12:00生活区和现场停水。\n养护用水请今晚蓄满水箱。\n食堂午餐推迟到12:30。',
    0.1,
  ],
  [1, '周五下午全员安全教育', '地点：生活区会议室，14:00签到。\n各班组长带齐本组人员花名册。', 1.2],
  [2, '十一月安全文明工地评比结果', '钢筋班组、木工二组并列第一，奖金随本月工资发放。', 4],
  [1, '塔吊作业区域调整', '3号楼北侧道路改为单行，吊装时段禁止通行。', 7],
  [2, '项目部春节值班安排征求意见', '请在本周内把可值班日期报给办公室。', 9],
  [1, '钢筋加工棚迁移', '周六起迁至5号楼南侧空地，进料车辆走东门。', 14],
  [1, '电动车集中充电通知', '宿舍内禁止充电，充电棚已启用，共40个车位。', 20],
  [2, '食堂十二月菜单与价格公示', '新增早餐面点三种，价格不变。', 26],
  [1, '夜间施工降噪要求', '22:00后停止切割和拆模作业。', 33],
  [1, '雨季排水沟清理分工', '按楼栋分段，班组长负责，每周一检查。', 41],
  [2, '实名制考勤设备升级', '升级后刷脸时间缩短，未录入照片的人员请到门卫处补录。', 52],
]

/** The notices of the first project department, and everybody's messages of the last weeks. */
export const sampleMessages: Sample = async (service) => {
  const { db } = service
  // Awaited out here because the callback of the transaction below is synchronous.
  const [picture] = await sampleFiles(service)
  const project = db.get<{ id: number; company_id: number }>(
    'select id, company_id from projects order by id',
  )
  if (!project) return
  const place = { company_id: project.company_id, project_id: project.id }
  // Only members with a role above 0 publish, the lowest role number first.
  const publishers = db.all<User>(
    `select u.id, u.username, u.mobile from project_members m join users u on u.id = m.user_id
     where m.project_id = ? and m.role > 0 order by m.role`,
    project.id,
  )
  // One transaction holds it all, so a failure halfway, such as after arrange has emptied the
  // messages, leaves no half-made samples.
  db.transaction(() => {
    // The list is turned round so that the oldest is published first and ids grow with time.
    // Notices are listed by falling id, so without this the oldest would stand on top.
    notices.toReversed().forEach(([type, title, content, daysAgo], number) => {
      // Counted from the oldest as 0, numbers 3 and 7 of the eleven get the picture.
      const images = number % 4 === 3 ? picture!.catalog : ''
      const text = { type, title, content, images, files: '' }
      publishNotice({ db, user: nth(publishers, number) }, place, text, now() - Math.round(daysAgo * DAY))
    })
    tellOfRecords(db, project.id)
    followRecords(db, project.id)
    arrange(db)
  })
}

/** As if the newest records had been saved by their authors. */
function tellOfRecords(db: Database, projectId: number): void {
  const newest = db.all<{ id: number; username: string }>(
    `select r.id, u.username from form_records r join users u on u.id = r.created_by
     where r.project_id = ? and r.deleted_at is null order by r.created_at desc limit 40`,
    projectId,
  )
  for (const { id, username } of newest) {
    // The id has just been selected, hence the assertion. The three fields taken out go to tell by
    // themselves, and the rest still carries company_id.
    const { name, created_at, created_by, ...record } = findRecord(db, id)!
    const { title, application } = templateOfRecord(record)
    // The record's own time is passed on so that arrange can sort the message among the others.
    // The author is left out of the receivers through by.
    tell(db, {
      kind: application,
      title,
      id,
      place: { company_id: record.company_id, project_id: projectId },
      name,
      text: `${username}新建了${title}`,
      userIds: viewersOf(db, record, application),
      by: created_by,
      at: created_at,
    })
  }
}

/** Everybody in the project department follows a few things. */
function followRecords(db: Database, projectId: number): void {
  // Takes the newest record of up to four forms, the newest task and the newest notice; type tells
  // them apart as 1, 0 and 2.
  const records = db.all<{ id: number; type: number }>(
    `select max(id) as id, 1 as type from form_records where project_id = ?1 and deleted_at is null
       and form_id in (select form_id from form_records where project_id = ?1 group by form_id limit 4) group by form_id
     union all select max(id), 0 from tasks where project_id = ?1
     union all select max(id), 2 from notices where project_id = ?1`,
    projectId,
  )
  // max over no rows still yields a row, with a null id, so a project without tasks or notices is
  // filtered out here.
  for (const { id, type } of records.filter((record) => record.id)) {
    // Each member gets a follow with an id counted up from the first one reserved: from 5000,
    // three members get 5000, 5001 and 5002. The same number spreads the dates over 0 to 8 days
    // back: 5000 % 9 is 5, so these follows are five days old.
    db.run(
      `insert into follows (id, user_id, company_id, project_id, type, elevancy_id, created_at)
       select ?1 + row_number() over (order by m.user_id) - 1, m.user_id, p.company_id, p.id, ?3, ?4, unixepoch() - ?1 % 9 * ${DAY}
       from project_members m join projects p on p.id = m.project_id where p.id = ?2`,
      nextId(db, 'record', 1000),
      projectId,
      type,
      id,
    )
  }
}

/** Samples come area by area, messages by time; what is older than two days has been read. */
function arrange(db: Database): void {
  // Shared by the insert and its select so that the two orders can't differ. id and is_read are
  // missing because both are worked out anew.
  const columns = 'user_id, company_id, project_id, kind, title, record_id, name, text, created_at'
  // Counted before the table is emptied, since that many new ids are reserved below.
  const { count } = db.get<{ count: number }>('select count(*) as count from messages')!
  db.exec(
    'create temp table told as select * from messages; delete from messages; delete from message_counts',
  )
  // Rows are numbered by time, and by old id where times are equal. With 70 as the first id,
  // messages from the times 300, 100 and 200 get 72, 70 and 71. The comparison gives is_read as 1
  // or 0, and a message exactly two days old stays unread.
  db.run(
    `insert into messages (id, is_read, ${columns})
     select ? + row_number() over (order by created_at, id) - 1, created_at < ?, ${columns} from told`,
    nextId(db, 'record', count),
    now() - 2 * DAY,
  )
  db.exec('drop table told')
}
