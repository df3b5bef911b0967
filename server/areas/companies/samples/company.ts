/*
 * Fills the database with a demo company: its own row, its projects, its departments, its staff
 * and two people still waiting to join. The password is settled and hashed first, then one
 * transaction inserts the rows in the order in which they need each other's ids. Positions in the
 * lists matter: a person's index makes his mobile number, and an index in projectRoles picks the
 * project. Each account is printed as it is made, the password last.
 */
import { randomInt } from 'node:crypto'
import { nextId } from '../../../core/ids'
import { hashPassword } from '../../../core/password'
import type { Sample } from '../../../sample/sample'
import { insert } from '../../../core/insert'

const company = {
  name: '青禾建设工程有限公司',
  short_name: '青禾建设',
  company_code: '100001',
  tax_no: '91330100MA2SAMPLE1',
  registered_address: '杭州市滨江区江南大道88号',
  mobile: '0571-88880001',
  bank_branch_name: '滨江支行',
  bank_card_no: '3300 0000 0000 0001',
}

/**
 * The projectRoles of people point here by position, so a project moved or inserted shifts
 * everybody's roles to another site.
 */
const projects = [
  { project_name: '滨江花园项目部', project_department_name: '滨江花园二期住宅楼工程' },
  { project_name: '城东中学项目部', project_department_name: '城东中学教学楼扩建工程' },
  { project_name: '云栖厂房项目部', project_department_name: '云栖工业园3号厂房工程' },
]

interface Person {
  name: string
  department: string
  job: string
  /**
   * Left out, it is stored as 0.
   */
  companyRole?: 1 | 2
  /** The roles in the three project departments, in their order; undefined where the person doesn't belong. */
  projectRoles: (0 | 1 | 2 | undefined)[]
}

const people: Person[] = [
  { name: '陈建华', department: '总经办', job: '总经理', companyRole: 1, projectRoles: [0, 0, 0] },
  { name: '林晓燕', department: '综合管理部', job: '行政主管', companyRole: 2, projectRoles: [] },
  { name: '周志强', department: '工程部', job: '项目经理', projectRoles: [1] },
  { name: '吴海涛', department: '工程部', job: '项目经理', projectRoles: [undefined, 1] },
  { name: '郑立新', department: '工程部', job: '项目经理', projectRoles: [undefined, undefined, 1] },
  { name: '孙丽', department: '工程部', job: '资料员', projectRoles: [2, 2, 2] },
  { name: '马超群', department: '工程部', job: '施工员', projectRoles: [0, 0] },
  { name: '黄文斌', department: '物资部', job: '材料员', projectRoles: [0, 0, 0] },
  { name: '许敏', department: '成本合约部', job: '造价员', projectRoles: [0, undefined, 0] },
  { name: '何俊杰', department: '质安部', job: '安全员', projectRoles: [0, 0, 0] },
]

/** They have asked to join the company and wait for its answer. */
const applicants = ['罗小军', '谢婷']

/**
 * A number, so that an index can be added: the ten people get 13800000001 to 13800000010, the
 * applicants the two after them.
 */
const FIRST_MOBILE = 13_800_000_001
/**
 * Without i, l, o, 0 and 1, which are easily mistaken for one another in a printed password.
 */
const ALPHABET = 'abcdefghjkmnpqrstuvwxyz23456789'

/** A building company at work on three sites. All its accounts share one password, which only the console shows. */
export const sampleCompany: Sample = async ({ db, settings, print }) => {
  // An empty setting counts as none, because of the || operator.
  const password =
    settings.samplePassword || Array.from({ length: 8 }, () => ALPHABET[randomInt(ALPHABET.length)]).join('')
  // Awaited out here because the transaction's callback is synchronous.
  const passwordHash = await hashPassword(password)
  db.transaction(() => {
    const companyId = insert(db, 'companies', company)
    const projectIds = projects.map((project) =>
      insert(db, 'projects', { ...project, company_id: companyId }),
    )
    const departments = [...new Set(people.map((person) => person.department))]
    const departmentIds = new Map(
      departments.map((name) => [name, insert(db, 'departments', { name, company_id: companyId })]),
    )
    people.forEach((person, index) => {
      const { name, job, companyRole = 0, projectRoles } = person
      const mobile = String(FIRST_MOBILE + index)
      // The first project with a role, and role 0 counts: [undefined, 1] gives 1. With a company
      // role it is -1, which finds no project id, so record_pid becomes 0.
      const home = companyRole ? -1 : projectRoles.findIndex((role) => role !== undefined)
      const place = { record_cid: companyId, record_pid: projectIds[home] ?? 0 }
      const user_id = nextId(db, 'user')
      insert(db, 'users', { id: user_id, mobile, username: name, password: passwordHash, ...place })
      const member_id = nextId(db, 'companyMember')
      insert(db, 'company_members', { id: member_id, company_id: companyId, user_id, role: companyRole, job })
      // A department lists the id of the company membership, not that of the user.
      db.run('insert into department_members values (?, ?)', departmentIds.get(person.department), member_id)
      projectRoles.forEach((role, project) => {
        if (role === undefined) return
        const id = nextId(db, 'projectMember')
        insert(db, 'project_members', { id, project_id: projectIds[project] as number, user_id, role, job })
      })
      print(`示例账号 ${mobile} ${name} ${roleText(person)}`)
    })
    applicants.forEach((username, index) => {
      const mobile = String(FIRST_MOBILE + people.length + index)
      const user_id = nextId(db, 'user')
      insert(db, 'users', { id: user_id, mobile, username, password: passwordHash })
      insert(db, 'join_applications', { company_id: companyId, user_id })
      print(`示例账号 ${mobile} ${username} 待加入企业`)
    })
  })
  print(`示例密码 ${password}`)
}

/**
 * The first match wins: a company role, then a project led (1), then a 2 anywhere, else a plain
 * member. [undefined, 1] gives 项目超管 城东中学项目部.
 */
function roleText({ companyRole, projectRoles, job }: Person): string {
  if (companyRole) return companyRole === 1 ? '企业超管' : '企业管理'
  const led = projectRoles.indexOf(1)
  if (led >= 0) return `项目超管 ${projects[led]?.project_name}`
  return projectRoles.includes(2) ? `项目管理 ${job}` : `成员 ${job}`
}
