/*
 * Handles what can be set on an application: pausing it, what it tells a user, and creating,
 * renaming or deleting a company's own one. A pause is the mere presence of a row for that
 * application and place, while notices are kept per user as well. An own application consists of a
 * row in applications and a drive folder, tied together by dish_id, so creating, renaming and
 * deleting have to deal with both.
 */
import { applicationGroups } from '../../../src/service/applications'
import type { ApplicationSettings, NoticeSettings } from '../../../src/service/types/application'
import { workspaceOf } from '../../core/access'
import { requireShown } from '../../core/changes'
import type { Family } from '../../core/family'
import { nextId } from '../../core/ids'
import { insert } from '../../core/insert'
import { isLonger } from '../../core/lengths'
import { done, refuse } from '../../core/reply'
import { createFolder, FOLDER, renameEntry } from '../drive/entries'
import { OWN_APPLICATIONS } from './builtInApplications'
import { DRIVE } from './held'
import { applicationOf, managedApplication, ownApplication, runs } from './managed'

const PAUSE = 2
const LONGEST_TITLE = 20
const TITLE_MISSING = '请输入应用名称'

/** What an application is called, whether it is in use, and whom it informs. */
export const applicationSettingsFamily: Family = {
  operations: {
    setApplicationStatus: (call) => {
      const { db, params } = call
      const { application, at } = managedApplication(call)
      // A company_id other than 0 marks an application that a company has made for itself, and
      // those can't be paused.
      if (application.company_id) refuse('自建应用无暂停功能')
      const isPause = params.id('status') === PAUSE
      // Both statements take the same three values in the same order, so one parameter list serves
      // either. Enabling what isn't paused deletes nothing and still succeeds. Any status other
      // than 2 enables.
      db.run(
        isPause
          ? 'insert or ignore into paused_applications (application_id, company_id, project_id) values (?, ?, ?)'
          : 'delete from paused_applications where application_id = ? and company_id = ? and project_id = ?',
        application.id,
        at.companyId,
        at.projectId,
      )
      return done(isPause ? '已暂停' : '已启用')
    },

    /** Each user decides alone what he hears of. */
    getApplicationNoticeInfo: (call): ApplicationSettings => {
      const { application, at } = applicationOf(call)
      const place = [application.id, at.companyId, at.projectId]
      const isPaused = call.db.get(
        'select 1 from paused_applications where application_id = ? and company_id = ? and project_id = ?',
        ...place,
      )
      // There is no row until the user first saves his choice. Until then the reply below falls
      // back to being informed and not quiet.
      const content = call.db.get<NoticeSettings>(
        `select is_informed as is_inform, is_quiet as is_disturb from application_marks
         where application_id = ? and company_id = ? and project_id = ? and user_id = ?`,
        ...place,
        call.user.id,
      )
      const { title, img } = application
      return { title, img, status: isPaused ? 2 : 1, content: content ?? { is_inform: 1, is_disturb: 0 } }
    },

    setApplicationNotice: (call) => {
      const { application, at } = applicationOf(call)
      // The content may come as a single object or as a list, of which the first element counts.
      // An empty list or null ends in the refusal below.
      const sent = [call.params.json('content')].flat()[0] as Partial<NoticeSettings> | undefined
      if (!sent || typeof sent !== 'object') return refuse('操作有误')
      // Saving again overwrites the user's row for this place. Both 1 and '1' switch a setting on;
      // anything else, a missing one included, switches it off.
      call.db.run(
        `insert into application_marks (application_id, company_id, project_id, user_id, is_informed, is_quiet)
         values (?, ?, ?, ?, ?, ?)
         on conflict do update set is_informed = excluded.is_informed, is_quiet = excluded.is_quiet`,
        application.id,
        at.companyId,
        at.projectId,
        call.user.id,
        Number(sent.is_inform) === 1,
        Number(sent.is_disturb) === 1,
      )
      return done('设置成功')
    },

    /** An application of the company's own is a folder in its drive. */
    addApp: (call) => {
      const { db, params } = call
      const at = workspaceOf(call)
      if (!runs(at)) refuse('只有管理员可以创建应用')
      const title = titleIn(params.required('title', TITLE_MISSING))
      const side = at.projectId ? 'project' : 'company'
      const wanted = params.id('parent_id')
      // A group counts only if it lies on the same side as the workspace. A project group sent
      // from the company's side, or an unknown id, leads to the default group of that side.
      const group = applicationGroups.find(({ id, side: its }) => id === wanted && its === side)
      // The id is drawn before the insert because the folder is created with it, and the folder's
      // own id then goes into the row as dish_id.
      const menu_id = nextId(db)
      insert(db, 'applications', {
        id: menu_id,
        company_id: at.companyId,
        project_id: at.projectId,
        side,
        group_id: group?.id ?? OWN_APPLICATIONS[side],
        title,
        icon: '/static/image/wend-icon.png',
        menu_type: DRIVE,
        dish_id: createFolder(call, at, title, menu_id),
        sort: menu_id,
      })
      return done('创建成功', { id: menu_id, menu_id })
    },

    editMenu: (call) => {
      const application = ownApplication(call)
      const title = titleIn(call.params.required('name', TITLE_MISSING))
      // Row and folder both take the title that requireShown gives back, so the two names stay
      // alike.
      const wanted = requireShown(call, application.id, application.title, title)
      call.db.run('update applications set title = ? where id = ?', wanted, application.id)
      renameEntry(call.db, { id: application.dish_id, type: FOLDER }, wanted)
      return done('修改成功')
    },

    deleteMenu: (call) => {
      const { id, dish_id } = ownApplication(call)
      // Nobody would find them again.
      if (call.db.get('select 1 from drive_items where parent_id = ? and deleted_at is null', dish_id)) {
        refuse('请先删除或转移该应用内的文件')
      }
      // This goes by root_id, unlike the check above, which looks at direct children that aren't
      // marked as deleted. Entries that are marked as deleted don't block the removal and go along
      // with the folder here.
      call.db.run('delete from drive_items where root_id = ?', dish_id)
      call.db.run('delete from applications where id = ?', id)
      return done('删除成功')
    },
  },
}

const titleIn = (title: string) =>
  isLonger(title, LONGEST_TITLE) ? refuse(`应用名称不能超过${LONGEST_TITLE}个字`) : title
