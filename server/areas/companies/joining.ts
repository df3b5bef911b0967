/*
 * Keeps the applications with which users ask to join a company, from the search to withdrawal,
 * acceptance or lapse. Applying repeats the search, so it needs the same code and number again.
 * The queries don't trust the stored state alone but use the shared `status` expression, which
 * turns a pending application into a lapsed one by its age. An application is accepted either by
 * agreeCompanyapply or by the trigger, when its user becomes a member in another way.
 */
import type { ApplicantRow, FoundCompany, JoinApplicationRow } from '../../../src/service/types/company'
import { companyOf, SUPER_ADMIN, type CompanySide } from '../../core/access'
import type { Database } from '../../core/database'
import type { Call, Family, OpenCall } from '../../core/family'
import { nextId } from '../../core/ids'
import { isCompanyMember, joinCompany } from '../../core/memberships'
import { paged } from '../../core/paging'
import { done, forbid, refuse } from '../../core/reply'

/**
 * Rows hold these numbers, so changing one would change what existing applications mean. LAPSED is
 * the exception: it is worked out in queries and not written here.
 */
const PENDING = 1
const ACCEPTED = 2
const LAPSED = 3
const WITHDRAWN = 4

/**
 * Comes to 2592000 seconds. The comparison below is strict, so an application of exactly that age
 * is still pending.
 */
const DAYS_TO_ANSWER = 30

/** The state of the application a; nobody has to write down that one has lapsed. */
const status = `iif(a.status = ${PENDING} and a.created_at < unixepoch() - ${DAYS_TO_ANSWER * 86400}, ${LAPSED}, a.status)`

/** Users apply to join a company, which accepts them or lets the application lapse. */
export const joiningFamily: Family = {
  tables: `
    create table if not exists join_applications (
      id integer primary key,
      company_id integer not null references companies on delete cascade,
      user_id integer not null references users on delete cascade,
      status integer not null default ${PENDING},
      created_at integer not null default (unixepoch())
    );
    create index if not exists join_applications_of_company on join_applications (company_id);
    create index if not exists join_applications_of_user on join_applications (user_id);

    -- Whoever has been added by his number meanwhile waits for nothing any more.
    create trigger if not exists application_of_new_member after insert on company_members begin
      update join_applications set status = ${ACCEPTED}
      where company_id = new.company_id and user_id = new.user_id and status = ${PENDING};
    end;
  `,

  operations: {
    searchCompany: findCompany,

    applayJoinCompany: (call) => {
      const { db, user } = call
      // The company is looked up by code and number again, so knowing its id isn't enough to
      // apply.
      const companyId = Number(findCompany(call).company_id)
      if (isCompanyMember(db, companyId, user.id)) refuse('您已是该企业的成员')
      // The alias a is needed even with a single table, because the status expression refers to
      // it. Lapsed and withdrawn applications don't match, so a user can apply again and may have
      // several rows for one company.
      const pending = db.get(
        `select 1 from join_applications a where company_id = ? and user_id = ? and ${status} = ${PENDING}`,
        companyId,
        user.id,
      )
      if (pending) refuse('您已申请加入该企业，请等待审核')
      // State and time are left to the defaults of the table: pending, from now on.
      db.run(
        'insert into join_applications (id, company_id, user_id) values (?, ?, ?)',
        nextId(db),
        companyId,
        user.id,
      )
      return done('申请已提交，请等待审核')
    },

    // Shows the user's applications in whatever state, the highest id first. The left joins keep
    // an application listed when its company has no super administrator.
    getApplyInfoList: ({ db, params, user }) =>
      paged<JoinApplicationRow>(db, params, {
        columns: `a.id, a.id as apply_id, c.name, c.logo_image, coalesce(u.username, '') as super_admin_name,
          ${status} as status`,
        from: `join_applications a join companies c on c.id = a.company_id
          left join company_members s on s.company_id = c.id and s.role = ${SUPER_ADMIN}
          left join users u on u.id = s.user_id
          where a.user_id = ?`,
        order: 'a.id desc',
        values: [user.id],
      }),

    cancelApply: ({ db, params, user }) => {
      // The conditions are part of the update, so no separate check is needed: an application that
      // is somebody else's, already settled or lapsed changes no row, and that leads to the
      // refusal.
      const withdrawn = db.run(
        `update join_applications as a set status = ${WITHDRAWN}
         where id = ? and user_id = ? and ${status} = ${PENDING}`,
        params.id('apply_id'),
        user.id,
      )
      if (!withdrawn) refuse('该申请已处理或已过期，不能取消')
      return done('已取消申请')
    },

    getCompanyapplyRecord: (call) => {
      const { companyId } = reviewerOf(call)
      const keyword = call.params.text('keyword').trim()
      // An empty keyword matches every applicant, since instr finds an empty text at position 1.
      // Otherwise it may occur anywhere in the name or the number.
      return paged<ApplicantRow>(call.db, call.params, {
        columns: `a.id as apply_id, u.username, coalesce(u.mobile, '') as mobile, u.avatar, ${status} as status`,
        from: `join_applications a join users u on u.id = a.user_id
          where a.company_id = ?1 and (instr(u.username, ?2) or instr(u.mobile, ?2))`,
        order: 'a.id desc',
        values: [companyId, keyword],
      })
    },

    agreeCompanyapply: (call) => {
      const { db, params } = call
      const { companyId } = reviewerOf(call)
      // The company is part of the condition, so a reviewer can't accept another company's
      // application by sending its id.
      const application = db.get<{ id: number; user_id: number }>(
        `select id, user_id from join_applications a where id = ? and company_id = ? and ${status} = ${PENDING}`,
        params.id('apply_id'),
        companyId,
      )
      if (!application) refuse('该申请已处理或已过期')
      // The application is settled even when its user has become a member already; only the
      // insertion of a second membership is skipped then.
      db.run(`update join_applications set status = ${ACCEPTED} where id = ?`, application.id)
      if (!isCompanyMember(db, companyId, application.user_id))
        joinCompany(db, companyId, application.user_id)
      return done('已同意加入')
    },
  },
}

/** How many applications wait for the company's answer. */
export const countApplicants = (db: Database, companyId: number): number =>
  db.get<{ count: number }>(
    `select count(*) as count from join_applications a where company_id = ? and ${status} = ${PENDING}`,
    companyId,
  )!.count

/** Only somebody who knows the code and the super administrator's number finds a company. */
function findCompany({ db, params }: OpenCall<'company_code' | 'mobile'>): FoundCompany {
  // A wrong code and a wrong number get the same answer, which doesn't tell which of them failed.
  // The inner joins mean that a company without a super administrator can't be found.
  return (
    db.get<FoundCompany>(
      `select c.id as company_id, c.company_code, u.mobile, c.name, c.logo_image, u.username as super_admin_name
       from companies c
       join company_members s on s.company_id = c.id and s.role = ${SUPER_ADMIN}
       join users u on u.id = s.user_id
       where c.company_code = ? and u.mobile = ?`,
      digitsOf(params.required('company_code', '请输入企业ID')),
      digitsOf(params.required('mobile', '请输入超管11位手机号')),
    ) ?? refuse('未找到该企业，请核对企业ID与超管账号')
  )
}

/** Numbers that people copy come with spaces and dashes. */
const digitsOf = (text: string) => text.replace(/\D/g, '')

/**
 * Any role in the company will do, administrator or super administrator; a plain member has role 0
 * and is refused.
 */
function reviewerOf(call: Call<'company_id'>): CompanySide {
  const at = companyOf(call)
  return at.companyRole ? at : forbid('只有企业管理员可以审核成员')
}
