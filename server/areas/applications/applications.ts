import type { ApplicationList, MenuCategory, MenuItem } from '../../../src/service/types/application'
import { workspaceOf, type Workspace } from '../../core/access'
import type { Call, Family } from '../../core/family'
import { done, refuse } from '../../core/reply'
import { rightsOn } from '../../core/rights'
import { applicationGroups, storeBuiltInApplications } from './builtInApplications'

const MOST_FAVOURITES = 8

interface ApplicationRow extends Omit<MenuItem, 'no_auth'> {
  side: 'company' | 'project'
  group_id: number
}

/** The marks that a user can set on an application, by the number that the app sends. */
const marks = new Map([
  ['0', 'is_favourite'],
  ['1', 'is_hidden'],
])

/** What the workbench and the public resources offer, and how each user arranges it. */
export const applicationsFamily: Family = {
  tables: `
    ${storeBuiltInApplications}
    create table if not exists application_marks (
      application_id integer not null references applications on delete cascade,
      company_id integer not null references companies on delete cascade,
      project_id integer not null default 0,
      user_id integer not null references users on delete cascade,
      is_favourite integer not null default 0,
      is_hidden integer not null default 0,
      primary key (user_id, company_id, project_id, application_id)
    ) without rowid;
  `,

  operations: {
    getApplicationList: (call): ApplicationList => {
      const at = workspaceOf(call)
      const rows = applicationsOf(call, at)
      return {
        resource: grouped(call, at, rows, 'company'),
        itemResource: grouped(call, at, rows, 'project'),
      }
    },

    menuSet: (call) => {
      const { db, params, user } = call
      const at = workspaceOf(call)
      const mark = marks.get(params.text('type')) ?? refuse('操作有误')
      const rows = applicationsOf(call, at)
      const application = rows.find(({ id }) => id === params.id('menu_id')) ?? refuse('该应用不存在')
      const favourites = rows.filter(({ is_menu_use }) => is_menu_use).length
      if (mark === 'is_favourite' && !application.is_menu_use && favourites >= MOST_FAVOURITES) {
        refuse(`常用设置最多设置${MOST_FAVOURITES}个`)
      }
      db.run(
        `insert into application_marks (application_id, company_id, project_id, user_id, ${mark})
         values (?, ?, ?, ?, 1) on conflict do update set ${mark} = 1 - ${mark}`,
        application.id,
        at.companyId,
        at.projectId,
        user.id,
      )
      return done('设置成功')
    },
  },
}

function applicationsOf({ db, user }: Call, { companyId, projectId }: Workspace): ApplicationRow[] {
  return db.all<ApplicationRow>(
    `select a.id, a.title, a.icon as img, a.menu_type, a.dish_id, a.side, a.group_id,
       coalesce(m.is_favourite, 0) as is_menu_use, 1 - coalesce(m.is_hidden, 0) as is_menu_show
     from applications a
     left join application_marks m on m.application_id = a.id and m.company_id = ?1 and m.project_id = ?2
       and m.user_id = ?3
     where a.company_id in (0, ?1) and a.project_id in (0, ?2)
     order by a.sort, a.id`,
    companyId,
    projectId,
    user.id,
  )
}

function grouped(
  call: Call,
  at: Workspace,
  rows: ApplicationRow[],
  onSide: ApplicationRow['side'],
): MenuCategory[] {
  return applicationGroups
    .filter((group) => group.side === onSide)
    .map(({ id, title }) => ({
      id,
      title,
      list: rows
        .filter(({ group_id }) => group_id === id)
        .map(({ side, group_id, ...item }) => {
          const rights = rightsOn(call, at, item.title)
          return { ...item, no_auth: rights[side === 'company' ? 'auth' : 'project_auth'] ? 0 : 1 }
        }),
    }))
}
