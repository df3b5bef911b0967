/*
 * Fills the sample data with three applications that are folders of the drive, and with the people
 * who may use them. Companies, projects and users must be stored beforehand, since keepers are
 * looked up by username and projects by their place in the list. For each application a folder is
 * created, then the application's row, then one query derives the members' rights from the company
 * and project teams.
 */
import { nextId } from '../../../core/ids'
import type { Sample } from '../../../sample/sample'
import { createFolder } from '../../drive/entries'
import { OWN_APPLICATIONS } from '../builtInApplications'
import { insert } from '../../../core/insert'
import { DRIVE } from '../held'

const ADMINISTERS = 1
const EDITS = 2
const DOWNLOADS = 3

/** By whom each is kept; everybody else in the company or on the site may download. */
const applications = [
  { title: '制度文件', project: undefined, keeper: '林晓燕', editors: ['夏雨欣'] },
  { title: '投标资料', project: undefined, keeper: '许敏', editors: ['汪海洋', '田静'] },
  { title: '现场影像', project: 0, keeper: '孙丽', editors: ['马超群', '何俊杰', '程雪'] },
]

/** Folders of the drive that the company uses like applications. */
export const sampleOwnApplications: Sample = ({ db }) => {
  const company = db.get<{ id: number }>('select id from companies order by id')!
  const projects = db.all<{ id: number }>('select id from projects order by id').map(({ id }) => id)
  const people = new Map(
    db
      .all<{ id: number; username: string }>('select id, username from users')
      .map((user) => [user.username, user]),
  )
  for (const { title, project, keeper, editors } of applications) {
    // The sample names a project by its position among the ids in ascending order, not by its id.
    // Position 0 is therefore a real project, which is why the test is against undefined; a
    // project_id of 0 means the company itself.
    const project_id = project === undefined ? 0 : projects[project]!
    const side = project_id ? 'project' : 'company'
    const user = { mobile: '', ...people.get(keeper)! }
    const application_id = nextId(db)
    insert(db, 'applications', {
      id: application_id,
      company_id: company.id,
      project_id,
      side,
      group_id: OWN_APPLICATIONS[side],
      title,
      icon: '/static/image/wend-icon.png',
      menu_type: DRIVE,
      dish_id: createFolder(
        { db, user },
        { companyId: company.id, projectId: project_id },
        title,
        application_id,
      ),
      sort: 99,
    })
    // The keeper is tested first, then the editors, and the rest fall through. For 投标资料, 许敏 gets
    // 1, 汪海洋 and 田静 get 2, and other members get 3. Role 1 gets no row, and for a project one must
    // belong to its team as well.
    db.run(
      `insert into application_members (application_id, company_id, project_id, user_id, build_auth)
       select ?1, c.company_id, ?3, c.user_id,
         case when u.username = ?4 then ${ADMINISTERS} when instr(?5, u.username) then ${EDITS} else ${DOWNLOADS} end
       from company_members c join users u on u.id = c.user_id
       where c.company_id = ?2 and c.role <> 1 and (?3 = 0 or exists (
         select 1 from project_members p where p.project_id = ?3 and p.user_id = c.user_id and p.role <> 1
       ))`,
      application_id,
      company.id,
      project_id,
      keeper,
      editors.join(),
    )
  }
}
