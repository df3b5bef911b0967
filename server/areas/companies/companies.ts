/*
 * Creates companies, shows and edits their records, lists those a user belongs to, and ends a
 * membership or a whole company. Operations on an existing company begin with companyOf, which
 * yields the caller's role there, and they refuse before they write anything. The field list below
 * drives the insert, the record and the edit alike, so a name added to it takes effect in all
 * three. recordOf builds the full record, from which getCompanyInfo blanks what the caller may not
 * see.
 */
import { randomInt } from 'node:crypto'
import type {
  CompanyFields,
  CompanyOption,
  CompanyRecord,
  JoinedCompanyRow,
  PersonEntry,
} from '../../../src/service/types/company'
import type { HomePosition } from '../../../src/service/types/session'
import { ADMIN, companyOf, SUPER_ADMIN } from '../../core/access'
import { requireShown } from '../../core/changes'
import type { Database } from '../../core/database'
import type { Family } from '../../core/family'
import { nextId } from '../../core/ids'
import { joinCompany, leaveCompany, projectRoleOf } from '../../core/memberships'
import { paged } from '../../core/paging'
import { requireConfirmation } from '../../core/password'
import { done, forbid, refuse } from '../../core/reply'

/** What only those see who run the company or one of its project departments. */
const confidential = ['tax_no', 'registered_address', 'mobile', 'bank_branch_name', 'bank_card_no'] as const
/**
 * These are also the column names and go into the SQL as text, so each must exist in the companies
 * table.
 */
const fields = [
  'name',
  'short_name',
  'logo_image',
  ...confidential,
] as const satisfies (keyof CompanyFields)[]

const NAME_MISSING = '请输入企业或组织名称'

/** A company from its creation to its dissolution. */
export const companiesFamily: Family = {
  operations: {
    createCompany: ({ db, params, user }) => {
      // Called for its refusal only; the name itself is read again below with the other fields.
      params.required('name', NAME_MISSING)
      const company_id = nextId(db)
      db.run(
        `insert into companies (id, company_code, ${fields.join(', ')})
         values (?, ?, ${fields.map(() => '?').join(', ')})`,
        company_id,
        freeCode(db),
        ...fields.map((field) => params.text(field).trim()),
      )
      // The creator becomes super administrator at once. Without one, nobody could find the
      // company by a number, hand it over or dissolve it.
      joinCompany(db, company_id, user.id, SUPER_ADMIN)
      return done('创建成功', { id: company_id, company_id })
    },

    getCompanyInfo: (call): CompanyRecord => {
      const at = companyOf(call, call.params.id('id'))
      const record = recordOf(call.db, at.companyId)
      // A role in the company or in one of its project departments is enough to see everything.
      // For others the fields are emptied in this reply only; the stored values stay.
      if (!at.companyRole && !projectRoleOf(call, at)) for (const field of confidential) record[field] = ''
      return record
    },

    editCompanyInfo: (call) => {
      const { db, params } = call
      const at = companyOf(call, params.id('id'))
      // Stricter than reading: a company administrator without a role in a project department is
      // refused here.
      if (at.companyRole !== SUPER_ADMIN && !projectRoleOf(call, at)) forbid()
      // What goes into the update is the constant found in the list, not the text that was sent,
      // so an unknown name can't reach the SQL.
      const field = fields.find((known) => known === params.text('name')) ?? refuse('该信息不能修改')
      const sent = field === 'name' ? params.required('value', NAME_MISSING) : params.text('value').trim()
      const value = requireShown(call, `${at.companyId} ${field}`, recordOf(db, at.companyId)[field], sent)
      db.run(`update companies set ${field} = ? where id = ?`, value, at.companyId)
      return done('修改成功')
    },

    getCompanyList: ({ db, user }) =>
      db.all<CompanyOption>(
        `select c.id as company_id, c.name as company_name, c.logo_image as logo
         from company_members m join companies c on c.id = m.company_id where m.user_id = ? order by m.id`,
        user.id,
      ),

    // The members table is joined a second time to find the super administrator. The left joins
    // keep a company in the list, with an empty name, when it has none.
    getJoinCompanyList: ({ db, params, user }) =>
      paged<JoinedCompanyRow>(db, params, {
        columns: `m.id, c.id as company_id, c.name, c.logo_image, coalesce(u.username, '') as super_admin_name`,
        from: `company_members m join companies c on c.id = m.company_id
          left join company_members s on s.company_id = c.id and s.role = ${SUPER_ADMIN}
          left join users u on u.id = s.user_id
          where m.user_id = ?`,
        order: 'm.id',
        values: [user.id],
      }),

    exitCompnay: (call) => {
      const { db, user } = call
      const { companyId, companyRole } = companyOf(call)
      if (companyRole === SUPER_ADMIN) refuse('您是企业超管，请先转让企业超管')
      // Looks at the project departments of this company only; belonging to one of another company
      // doesn't hold the user back.
      const inProject = db.get(
        `select 1 from project_members m join projects p on p.id = m.project_id
         where p.company_id = ? and m.user_id = ?`,
        companyId,
        user.id,
      )
      if (inProject) refuse('请先退出该企业的项目部')
      // Besides the membership, the user's recorded position changes if it was in this company,
      // which is why the row isn't simply deleted here.
      leaveCompany(call, companyId, user.id)
      return done('已退出企业')
    },

    dissolveCompany: (call) => {
      const { db, user } = call
      const { companyId, companyRole } = companyOf(call)
      if (companyRole !== SUPER_ADMIN) forbid('只有企业超管可以解散企业')
      if (db.get('select 1 from projects where company_id = ?', companyId)) {
        refuse('请先解散企业名下所有项目部')
      }
      requireConfirmation(call)
      db.run('delete from companies where id = ?', companyId)
      // Read after the deletion, because the user's position may have been in the company that is
      // now gone.
      const position = db.get<HomePosition>('select record_cid, record_pid from users where id = ?', user.id)
      return done('解散成功', position!)
    },
  },
}

/**
 * Draws from 10000000 to 99999999, as randomInt leaves out its upper bound, so a code has eight
 * digits and no leading zero. A number already taken leads to another draw.
 */
function freeCode(db: Database): string {
  const code = String(randomInt(10_000_000, 100_000_000))
  return db.get('select 1 from companies where company_code = ?', code) ? freeCode(db) : code
}

/**
 * The company must exist, or the spread below has nothing to show; the callers make sure of it
 * through companyOf.
 */
function recordOf(db: Database, companyId: number): CompanyRecord {
  const company = db.get<CompanyFields & { id: number; company_code: string }>(
    `select id, company_code, ${fields.join(', ')} from companies where id = ?`,
    companyId,
  )!
  const people = db.all<PersonEntry & { role: number }>(
    `select u.id, u.username, u.avatar, m.role from company_members m join users u on u.id = m.user_id
     where m.company_id = ? and m.role > 0 order by m.id`,
    companyId,
  )
  // One query has read everybody with a role. With the roles 1, 2 and 2, the first person fills
  // the super administrator's fields and the other two form admin_list, with admin_id in the same
  // order.
  const superAdmin = people.find(({ role }) => role === SUPER_ADMIN)
  const admin_list = people
    .filter(({ role }) => role === ADMIN)
    .map(({ id, username, avatar }) => ({ id, username, avatar }))
  return {
    ...company,
    super_admin_id: superAdmin?.id ?? 0,
    super_admin_name: superAdmin?.username ?? '',
    super_user_name: superAdmin?.username ?? '',
    super_avatar: superAdmin?.avatar ?? '',
    admin_id: admin_list.map(({ id }) => id),
    admin_list,
  }
}
