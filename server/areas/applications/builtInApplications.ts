import { applicationCalled, applications } from '../../../src/service/applications'

/** Where applications that a company makes itself are listed, unless it says otherwise. */
export const OWN_APPLICATIONS = { company: 3, project: 16 }

/** The picture of an application by its title; empty for one that no company has. */
export const iconOf = (application: string): string => applicationCalled(application)?.picture ?? ''

const rows = applications.map(
  ({ id, title, picture, group, place }) =>
    `(${id}, '${group.side}', ${group.id}, '${title}', '${picture}', ${place})`,
)

/** Puts them into the table, also after a change of that list. Nothing in it comes from outside. */
export const storeBuiltInApplications = `
  insert into applications (id, side, group_id, title, icon, sort) values ${rows.join(',\n')}
  on conflict (id) do update set
    side = excluded.side, group_id = excluded.group_id, title = excluded.title, icon = excluded.icon,
    sort = excluded.sort;
  delete from applications where company_id = 0 and id not in (${applications.map(({ id }) => id).join()});
`
