/*
 * Fills the first project department with sample tasks at every stage. The tasks are described by
 * names and by days relative to now, and are resolved to ids and times only when sampleTasks runs.
 * Each one is stored by storeTask and then led through its moves by changeTask, so that the same
 * rules apply as to real calls and remarks and history come about in the same way. A move that the
 * rules forbid would therefore make the whole sample fail.
 */
import type { TaskAction } from '../../../src/service/taskRules'
import type { User } from '../../core/family'
import { dayOf, now, secondOf } from '../../core/time'
import { templateOf, type FormName } from '../forms/templates'
import { sampleFiles } from '../../sample/files'
import type { Sample } from '../../sample/sample'
import { storeTask } from './add'
import { changeTask } from './change'
import type { StoredTask } from './task'

/**
 * Names must be those of members of the first project department, and each form named in about
 * needs at least one record there: the lookups below take their results as present.
 */
interface SampleTask {
  title: string
  details: string
  /** Who hands it out, who does it, and who is told. */
  from: string
  to: string
  copies?: string[]
  /**
   * May be a fraction: 0.2 is a little under five hours.
   */
  daysAgo: number
  /** Days from now; without one there is no deadline. */
  due?: number
  /** What has happened since, with what was said. */
  moves?: [action: TaskAction, remark?: string][]
  /** Kinds of records that it is about: the latest of each. */
  about?: FormName[]
  withFiles?: boolean
}

/**
 * The order here does not matter, as sampleTasks sorts by age.
 */
const tasks: SampleTask[] = [
  {
    title: '3号楼五层模板垂直度复测',
    details: '浇筑前逐根复测剪力墙模板，偏差超过 5mm 的当天校正，测量记录拍照上传。',
    from: '周志强',
    to: '马超群',
    copies: ['孙丽', '何俊杰'],
    daysAgo: 0.2,
    due: 1,
    about: ['施工方案', '联系单'],
    withFiles: true,
  },
  {
    title: '核对本周钢筋到货与送货单',
    details: '重点核对HRB400直径25的炉批号与质保书。',
    from: '周志强',
    to: '黄文斌',
    copies: ['许敏'],
    daysAgo: 0.8,
    due: 2,
  },
  {
    title: '整理二层梁板隐蔽验收资料',
    details: '监理周五来取，请一次备齐。',
    from: '马超群',
    to: '孙丽',
    daysAgo: 1,
    due: 3,
    moves: [['complete', '资料已装订，放在资料室2号柜。']],
    withFiles: true,
  },
  {
    title: '基坑东侧临边防护补设',
    details: '防护栏杆缺了两档，夜间警示灯也要补上。',
    from: '何俊杰',
    to: '马超群',
    copies: ['周志强'],
    daysAgo: 2,
    due: 0,
    moves: [['urge']],
  },
  {
    title: '设计变更 BG-03 现场交底',
    details: '给木工班组和钢筋班组讲清梁截面变化，签到表留底。',
    from: '周志强',
    to: '马超群',
    daysAgo: 3,
    due: 1,
    about: ['设计变更单'],
    moves: [
      ['complete', '已交底，两个班组共18人签到。'],
      ['reject', '签到表缺架子工班组，请补上。'],
    ],
  },
  {
    title: '复核四月签证单工程量',
    details: '甲方要求月底前确认，数量以现场收方为准。',
    from: '周志强',
    to: '许敏',
    copies: ['孙丽'],
    daysAgo: 4,
    due: 5,
    about: ['签证单'],
  },
  {
    title: '塔吊月度检查',
    details: '',
    from: '孙丽',
    to: '何俊杰',
    copies: ['周志强', '马超群'],
    daysAgo: 6,
    due: -1,
    moves: [['complete', '检查合格，记录已归档。'], ['confirm']],
  },
  {
    title: '清点地下室剩余模板',
    details: '按规格分堆，数量报给黄文斌。',
    from: '黄文斌',
    to: '马超群',
    daysAgo: 7,
    moves: [['complete', '']],
  },
  {
    title: '联系泵车，周六浇筑五层梁板',
    details: '约160方，早上六点到场。',
    from: '马超群',
    to: '黄文斌',
    daysAgo: 8,
    due: -2,
    moves: [['withdraw']],
  },
  {
    title: '更新工地大门安全警示牌',
    details: '旧牌子褪色，按新版标准制作。',
    from: '何俊杰',
    to: '孙丽',
    copies: ['周志强'],
    daysAgo: 12,
    due: -5,
    moves: [['complete', '新牌已安装。'], ['confirm']],
  },
  {
    title: '汇总五月劳务班组考勤',
    details: '核对后发给许敏结算。',
    from: '许敏',
    to: '马超群',
    copies: ['孙丽'],
    daysAgo: 14,
    due: -8,
    moves: [['complete', '六个班组已全部核对。'], ['confirm']],
  },
  {
    title: '清运南侧道路建筑垃圾',
    details: '',
    from: '周志强',
    to: '马超群',
    daysAgo: 18,
    moves: [['complete', '已清运4车。'], ['confirm']],
  },
]

/** Smaller things, so that lists have more than a page. */
const rounds = ['临时用电巡查', '消防器材检查', '脚手架连墙件检查', '混凝土试块送检', '工人宿舍卫生检查']

// Runs once, when the module is loaded. Week 0 is the oldest, 20 + 20 * 5 = 120 days ago, and week
// 19 the latest, 25 days ago, so all of these lie behind the tasks above. The five titles take
// turns by week % 5, the two people by odd and even.
for (let week = 0; week < 20; week++) {
  tasks.push({
    title: `${rounds[week % rounds.length]}（第 ${week + 1} 次）`,
    details: '检查结果当天填报，发现问题立即整改。',
    from: '周志强',
    to: week % 2 ? '何俊杰' : '马超群',
    daysAgo: 20 + (20 - week) * 5,
    moves: [['complete', '已检查，无异常。'], ['confirm']],
  })
}

const A_DAY = 24 * 3600

/** What the people of the first project department have to do, on all stages. */
export const sampleTasks: Sample = async (service) => {
  const { db } = service
  // Awaited before the transaction, whose callback is synchronous. All tasks with files share this
  // one list.
  const files = JSON.stringify(await sampleFiles(service))
  const project = db.get<{ id: number; company_id: number }>(
    'select id, company_id from projects order by id',
  )!
  // The form in which storeTask takes company and project.
  const place = { company_id: project.company_id, project_id: project.id }
  // Searches the members of the project only, so a user of the same name elsewhere is not picked.
  const person = (name: string) =>
    db.get<User>(
      `select u.id, u.username, u.mobile from project_members m join users u on u.id = m.user_id
       where m.project_id = ? and u.username = ?`,
      project.id,
      name,
    )!
  // Deleted records are passed over, since a link to one would not be shown in the task.
  const latest = (title: FormName) =>
    db.get<{ id: number }>(
      `select id from form_records where project_id = ? and form_id = ? and deleted_at is null order by updated_at desc`,
      project.id,
      templateOf(title).id,
    )!.id

  // All or nothing: an error in one task leaves none of them behind.
  db.transaction(() => {
    // Sorts a copy, the oldest first. Lists show higher ids first, so the tasks have to be stored
    // in the order of their age.
    for (const task of [...tasks].sort((one, other) => other.daysAgo - one.daysAgo)) {
      const { title, details, from, to, copies = [], daysAgo, due, moves = [], about = [], withFiles } = task
      // The extra hour leaves room for the moves, which follow every 20 minutes: with two of them
      // the last is 40 minutes after the start and still in the past, even for a task handed out
      // today.
      const at = now() - Math.round(daysAgo * A_DAY) - 3600
      const id = storeTask(
        { db, user: person(from) },
        place,
        {
          task_title: title,
          task_details: details,
          end_time: due === undefined ? 0 : secondOf(`${dayOf(now() + due * A_DAY)} 18:00`)!,
          user_id: person(from).id,
          principal_man_id: person(to).id,
          attachment: withFiles ? files : '[]',
          copies: copies.map((name) => person(name).id),
          links: about.map(latest),
        },
        at,
      )
      // Read back because changeTask needs the whole row, with the status and is_urge that the
      // table gave it.
      let stored = db.get<StoredTask>('select * from tasks where id = ?', id)!
      // Each move starts from the result of the one before. With the first row throughout, a
      // confirmation after a completion would be judged by the old status and refused.
      moves.forEach(([action, remark], step) => {
        // Completing is up to the responsible person, the other moves used here to the initiator;
        // changeTask refuses the wrong one.
        const user = person(action === 'complete' ? to : from)
        stored = changeTask({ db, user }, stored, action, remark, at + (step + 1) * 1200)
      })
    }
  })
}
