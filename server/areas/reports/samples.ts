/*
 * Stores example reports in the company with the lowest id. The fixed entries and fourteen
 * generated weekly ones share one array, filled when the module loads. sampleReports finds the
 * people by name and the project departments by position, then passes each entry to storeReport,
 * so the examples take the same path as a newly submitted report. The company, its projects and
 * its members must therefore exist beforehand.
 */
import type { User } from '../../core/family'
import { now } from '../../core/time'
import { sampleFiles } from '../../sample/files'
import type { Sample } from '../../sample/sample'
import { storeReport } from './write'

interface SampleReport {
  title: string
  content: string
  from: string
  to: string[]
  /** The project department, counted from 0. */
  project?: number
  /**
   * Fractions are allowed: 0.3 days becomes 25920 seconds before now.
   */
  daysAgo: number
  withFiles?: boolean
}

const reports: SampleReport[] = [
  {
    title: '3号楼本周进度',
    content:
      '一、五层梁板周四浇筑完成，比计划提前一天。\n二、砌体样板已报验，等监理签字。\n三、下周需增加钢筋工6人。',
    from: '马超群',
    to: ['周志强', '陈建华'],
    daysAgo: 0.3,
    withFiles: true,
  },
  {
    title: '钢材价格上涨情况',
    content: '螺纹钢本周每吨上涨80元，建议提前锁定下月用量。',
    from: '黄文斌',
    to: ['周志强', '许敏'],
    daysAgo: 1,
  },
  {
    title: '安全周检查汇报',
    content: '共发现隐患5处，已整改4处，基坑东侧临边防护明天补齐。',
    from: '何俊杰',
    to: ['周志强', '陈建华', '马超群'],
    daysAgo: 2,
    withFiles: true,
  },
  { title: '四月签证单确认进度', content: '', from: '许敏', to: ['周志强'], daysAgo: 4 },
  {
    title: '班组进场安排',
    content: '抹灰班组下周一进场，宿舍已安排好。',
    from: '周志强',
    to: ['马超群', '孙丽', '何俊杰'],
    daysAgo: 5,
  },
  {
    title: '教学楼扩建基础验收',
    content: '基础验收一次通过，质监站意见已上传。',
    from: '吴海涛',
    to: ['陈建华', '周志强'],
    project: 1,
    daysAgo: 3,
  },
  {
    title: '厂房钢结构吊装方案',
    content: '专家论证定在本月20日，方案初稿请审阅。',
    from: '郑立新',
    to: ['陈建华'],
    project: 2,
    daysAgo: 6,
    withFiles: true,
  },
]

// Week 1 is titled 第 14 周 and lies 7 days back; week 14 is titled 第 1 周 and lies 98 days back, so
// the numbers rise towards the present.
for (let week = 1; week <= 14; week++) {
  reports.push({
    title: `第 ${15 - week} 周施工周报`,
    content: '本周计划全部完成，人员、材料和机械满足施工需要。',
    from: '马超群',
    to: ['周志强', '孙丽'],
    daysAgo: week * 7,
  })
}

const A_DAY = 24 * 3600
const A_WEEK = 7

/** What the people of the project departments have reported; the older ones have been read. */
export const sampleReports: Sample = async (service) => {
  const { db } = service
  // Prepared before the transaction, whose callback is synchronous and can't await. Reports with
  // withFiles share this one JSON text.
  const files = JSON.stringify(await sampleFiles(service))
  const { id: company_id } = db.get<{ id: number }>('select id from companies order by id')!
  const projects = db.all<{ id: number }>(
    'select id from projects where company_id = ? order by id',
    company_id,
  )
  // The name must be that of a member of this company; otherwise there is no row, and reading its
  // id fails.
  const person = (name: string) =>
    db.get<User>(
      `select u.id, u.username, u.mobile from company_members m join users u on u.id = m.user_id
       where m.company_id = ? and u.username = ?`,
      company_id,
      name,
    )!

  db.transaction(() => {
    // The oldest is stored first, as it would have been in real use. The copy keeps the shared
    // array in its own order.
    const inOrder = [...reports].sort((one, other) => other.daysAgo - one.daysAgo)
    for (const { title, content, from, to, project = 0, daysAgo, withFiles } of inOrder) {
      // projects is ordered by id, so project: 2 needs a third project department in the company.
      const id = storeReport(
        { db, user: person(from) },
        { company_id, project_id: projects[project]!.id },
        { title, content, attachment: withFiles ? files : '[]' },
        to.map((name) => person(name).id),
        now() - Math.round(daysAgo * A_DAY),
      )
      // storeReport leaves its receivers unread. Exactly 7 days already counts as old, so the
      // weekly reports are marked read while the fixed ones, at most 6 days old, stay unread.
      if (daysAgo >= A_WEEK) db.run('update report_receivers set is_read = 1 where report_id = ?', id)
    }
  })
}
