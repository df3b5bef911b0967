/*
 * Reads the applications of a company and a project department in one query and shapes them into
 * the grouped lists of the answer. `listApplications` joins the marks of the caller with the
 * rights of the person asked about, who may be somebody else, and puts full rights in place of
 * stored ones where a role gives them. `inGroups` then spreads these rows over the headings of
 * both sides, and `menuItem` derives the flags of each entry.
 */
import type { ApplicationList, ApplicationRights, MenuCategory } from '../../../src/service/types/application'
import { applicationGroups } from '../../../src/service/applications'
import type { Workspace } from '../../core/access'
import type { Call } from '../../core/family'
import { OWN_APPLICATIONS } from './builtInApplications'
import { allRights, applicationColumns, holdsAll, type Application, type Person } from './held'

/** An application with one user's marks, and the rights that somebody has on it. */
export interface ListedApplication extends Application, ApplicationRights {
  is_menu_use: 0 | 1
  is_menu_show: 0 | 1
  isPaused: 0 | 1
  /** He uses it, be it without any right at present. */
  isHeld: 0 | 1
}

/** All applications of a place, with the rights of that person. */
export function listApplications(
  { db, user }: Call,
  { companyId, projectId }: Workspace,
  person: Person,
): ListedApplication[] {
  // ?3 is the caller, for the marks, and ?4 the person, for the rights. Pauses and rights of a
  // company application are stored under project 0, so `iif` looks there even while a project
  // department is open.
  const rows = db.all<ListedApplication>(
    `select ${applicationColumns},
       coalesce(m.is_favourite, 0) as is_menu_use, 1 - coalesce(m.is_hidden, 0) as is_menu_show,
       p.application_id is not null as isPaused, g.user_id is not null as isHeld,
       coalesce(g.auth, '') as auth, coalesce(g.project_auth, '') as project_auth,
       coalesce(g.build_auth, 0) as build_auth, coalesce(d.id, a.dish_id) as dish_id
     from applications a
     left join application_marks m on m.application_id = a.id and m.company_id = ?1 and m.project_id = ?2
       and m.user_id = ?3
     left join paused_applications p on p.application_id = a.id and p.company_id = ?1
       and p.project_id = iif(a.side = 'project', ?2, 0)
     left join application_members g on g.application_id = a.id and g.company_id = ?1 and g.user_id = ?4
       and g.project_id = iif(a.side = 'project', ?2, 0)
     left join drive_items d on d.menu_id = a.id and d.menu_id > 0 and d.project_id = iif(a.side = 'project', ?2, 0)
     where a.company_id in (0, ?1) and a.project_id in (0, ?2)
     order by a.sort, a.id`,
    companyId,
    projectId,
    user.id,
    person.userId,
  )
  // The full rights are spread last to win over stored ones, and `isHeld` becomes 1 even without a
  // row.
  return rows.map((row) =>
    holdsAll(person, row.side) ? { ...row, isHeld: 1 as const, ...allRights(row) } : row,
  )
}

/** Under their headings. One without any is left out, but where the company can make its own. */
export function inGroups(rows: ListedApplication[], mayGrow = false): ApplicationList {
  // An empty list drops its heading, except that of the company's own applications when `mayGrow`
  // is set.
  const onSide = (side: Application['side']): MenuCategory[] =>
    applicationGroups
      .filter((group) => group.side === side)
      .map(({ id, title }) => ({
        id,
        title,
        list: rows.filter(({ group_id }) => group_id === id).map(menuItem),
      }))
      .filter(({ id, list }) => list.length || (mayGrow && id === OWN_APPLICATIONS.company))
  return { resource: onSide('company'), itemResource: onSide('project') }
}

/**
 * The codes are texts, so '0' counts as a right and gives `no_auth` 0, while '' and a `build_auth`
 * of 0 do not. Without any right, an application that every company has shows `dish_id` 0.
 */
function menuItem(row: ListedApplication): MenuCategory['list'][number] {
  const { id, title, img, menu_type, dish_id, is_menu_use, is_menu_show } = row
  const { auth, project_auth, build_auth } = row
  const isOpen = Boolean(auth || project_auth || build_auth)
  return {
    ...{ id, title, img, menu_type, is_menu_use, is_menu_show, auth, project_auth, build_auth },
    dish_id: row.company_id || isOpen ? dish_id : 0,
    is_del: row.company_id ? 1 : 0,
    menu_auth: row.company_id ? undefined : row.isPaused ? 2 : 1,
    no_auth: isOpen ? 0 : 1,
  }
}
