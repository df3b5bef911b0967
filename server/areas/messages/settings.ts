/*
 * Handles what a user wants to hear of, at two levels. A whole source is muted by a row in
 * quiet_sources, and reading and switching that share sourceKey so that they mean the same row.
 * The settings for single applications are only read here, from application_marks, and merged into
 * the grouped list of applications.
 */
import type { MenuNotices, NoticeSettings } from '../../../src/service/types/application'
import { companyOf, workspaceOf } from '../../core/access'
import type { CallOf } from '../../core/family'
import { done, type Reply } from '../../core/reply'
import { inGroups, listApplications } from '../applications/list'

type Quiet = CallOf<'getDisturb'>

/** The user, the company and the project department whose messages are meant. */
function sourceKey(call: Quiet): [number, number, number] {
  const { companyId } = companyOf(call)
  // Type 2 with project_id 7 gives project 7; any other type gives 0, which stands for the company
  // itself. The order user, company, project is that of the question marks in all three statements
  // below.
  return [call.user.id, companyId, call.params.id('type') === 2 ? call.params.id('project_id') : 0]
}

/**
 * The row's existence is the whole setting: is_open 1 says that muting is on, not that messages
 * come through.
 */
export const isSourceQuiet = (call: Quiet): { is_open: 0 | 1 } => ({
  is_open: call.db.get(
    'select 1 from quiet_sources where user_id = ? and company_id = ? and project_id = ?',
    ...sourceKey(call),
  )
    ? 1
    : 0,
})

export function setSourceQuiet(call: Quiet): Reply {
  const isQuiet = call.params.id('is_open') === 1
  // Either statement takes the same three values. Muting a source whose row already stands is
  // passed over by the insert, and unmuting one without a row deletes nothing.
  call.db.run(
    isQuiet
      ? 'insert or ignore into quiet_sources (user_id, company_id, project_id) values (?, ?, ?)'
      : 'delete from quiet_sources where user_id = ? and company_id = ? and project_id = ?',
    ...sourceKey(call),
  )
  return done(isQuiet ? '已开启免打扰' : '已关闭免打扰')
}

/** What the user hears of each application of the company, or of a project department. */
export function noticeSettings(call: CallOf<'setMenuDisturb'>): MenuNotices[] {
  const at = workspaceOf(call)
  const applications = listApplications(call, at, { ...at, userId: call.user.id })
  // Only applications with a stored row get an entry, keyed by the numeric id from the database.
  const chosen = new Map(
    call.db
      .all<NoticeSettings & { id: number }>(
        `select application_id as id, is_informed as is_inform, is_quiet as is_disturb from application_marks
         where user_id = ? and company_id = ? and project_id = ?`,
        call.user.id,
        at.companyId,
        at.projectId,
      )
      .map(({ id, ...settings }) => [id, settings]),
  )
  const { resource, itemResource } = inGroups(applications)
  // The ids are turned into numbers because a Map wouldn't find the key 12 under '12'. An
  // application without a row counts as informed and not muted, which agrees with tell: it holds a
  // message back only where a row says is_informed is off. If one default changes, so must the
  // other.
  return (at.projectId ? itemResource : resource).map(({ id, title, list }) => ({
    id,
    title,
    list: list.map((application) => ({
      id: application.id,
      title: application.title,
      content: chosen.get(Number(application.id)) ?? { is_inform: 1, is_disturb: 0 },
    })),
  }))
}
