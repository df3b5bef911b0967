import type { Database } from '../../../core/database'
import { nextId } from '../../../core/ids'
import type { Sample } from '../../../sample/sample'
import { insert } from '../../../core/insert'

interface Colleague {
  name: string
  job: string
  /** Some sit in two; whoever has just come, in none yet. */
  departments: string[]
  /** The project department, counted from 0, and the group there. */
  team?: [project: number, group?: string]
  /** Added by number, and hasn't registered yet. */
  isInvited?: boolean
}

const team = (
  project: number,
  group: string,
  job: string,
  names: string[],
  departments = ['工程部'],
): Colleague[] => names.map((name) => ({ name, job, departments, team: [project, group] }))

const colleagues: Colleague[] = [
  ...team(0, '技术组', '技术员', ['宋立军', '唐一鸣']),
  ...team(0, '施工组', '施工员', ['韩冬', '冯建国', '董志刚']),
  ...team(0, '安全质量组', '质检员', ['程雪', '曹磊'], ['质安部']),
  ...team(0, '后勤组', '食堂管理员', ['袁秀英'], ['综合管理部']),
  ...team(1, '技术组', '技术员', ['邓文辉', '彭佳怡']),
  ...team(1, '施工组', '施工员', ['曾国庆', '萧峰']),
  ...team(1, '安全质量组', '安全员', ['田浩'], ['质安部']),
  { name: '潘丽娟', job: '会计', departments: ['财务部'] },
  { name: '余晓东', job: '出纳', departments: ['财务部'] },
  { name: '戴国栋', job: '财务经理', departments: ['财务部', '总经办'] },
  { name: '夏雨欣', job: '人事专员', departments: ['综合管理部'] },
  { name: '钟伟', job: '司机', departments: ['综合管理部'] },
  { name: '汪海洋', job: '投标专员', departments: ['成本合约部'] },
  { name: '田静', job: '合约主管', departments: ['成本合约部'] },
  { name: '任小龙', job: '仓库管理员', departments: ['物资部'], team: [0] },
  { name: '姜涛', job: '采购员', departments: ['物资部'] },
  { name: '范冰', job: '设备管理员', departments: ['物资部'] },
  { name: '方志远', job: '总工程师', departments: ['工程部', '总经办'] },
  { name: '石磊', job: '测量员', departments: ['工程部'], team: [0, '技术组'] },
  { name: '姚佳琪', job: '资料员', departments: [], isInvited: true },
  { name: '谭勇', job: '电工', departments: [], isInvited: true },
  { name: '廖梦洁', job: '实习生', departments: [] },
]

const FIRST_MOBILE = 13_800_000_101

/** The rest of the company, and the groups on its first two sites. Their accounts are like those that are printed. */
export const sampleColleagues: Sample = ({ db }) => {
  const company = db.get<{ id: number }>('select id from companies order by id')!
  const projects = db.all<{ id: number }>('select id from projects order by id').map(({ id }) => id)
  const { password } = db.get<{ password: string }>(`select password from users where password <> ''`)!
  colleagues.forEach(({ name, job, departments, team, isInvited }, index) => {
    const user_id = nextId(db, 'user')
    const mobile = String(FIRST_MOBILE + index)
    const place = { record_cid: company.id, record_pid: projects[team?.[0] ?? -1] ?? 0 }
    insert(db, 'users', {
      id: user_id,
      mobile,
      username: name,
      password: isInvited ? '' : password,
      ...place,
    })
    const member_id = nextId(db, 'companyMember')
    insert(db, 'company_members', { id: member_id, company_id: company.id, user_id, job })
    for (const department of departments) {
      const department_id = idOf(db, 'departments', 'company_id', company.id, department)
      db.run('insert into department_members values (?, ?)', department_id, member_id)
    }
    if (!team) return
    const project_id = projects[team[0]]!
    const id = nextId(db, 'projectMember')
    insert(db, 'project_members', { id, project_id, user_id, job })
    if (team[1]) {
      const group = idOf(db, 'project_groups', 'project_id', project_id, team[1])
      db.run('insert into project_group_members values (?, ?)', group, id)
    }
  })
}

/** The department or group of that name, which is made where there is none. */
function idOf(
  db: Database,
  table: 'departments' | 'project_groups',
  place: 'company_id' | 'project_id',
  placeId: number,
  name: string,
): number {
  const known = db.get<{ id: number }>(
    `select id from ${table} where ${place} = ? and name = ?`,
    placeId,
    name,
  )
  return known?.id ?? insert(db, table, { [place]: placeId, name })
}
