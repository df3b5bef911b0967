import { companyOf } from '../../core/access'
import type { Database } from '../../core/database'
import type { Call, CallOf, User } from '../../core/family'
import { done, refuse, type Reply } from '../../core/reply'
import { NOTICES, TASKS } from './kinds'
import { sourceIn, type Source } from './source'

const NOTICE_TAB = 2

/** Whoever looks at what waits for him, or isn't asked any more, has no message about it, whichever way he has come. */
export function readAbout(
  { db, user }: Pick<Call, 'db'> & { user: Pick<User, 'id'> },
  recordId: number,
): void {
  db.run(
    'update messages set is_read = 1 where record_id = ? and user_id = ? and not is_read',
    recordId,
    user.id,
  )
}

/** What was told about a record holds no longer. The messages stay, and with them the place that they come from. */
export function settleNews(db: Database, recordId: number): void {
  db.run('update messages set is_read = 1 where record_id = ? and not is_read', recordId)
}

export function readOne({ db, params, user }: CallOf<'save_is_read'>): Reply {
  db.run('update messages set is_read = 1 where id = ? and user_id = ?', params.id('record_id'), user.id)
  return done('已读')
}

export function readKind(call: CallOf<'typeMessageRead'>): Reply {
  return readAll(call, sourceIn(call), [call.params.id('type') || refuse('请选择消息类型')])
}

export function readSource(call: CallOf<'allMessageRead'>): Reply {
  const { companyId } = companyOf(call)
  const isNotices = call.params.id('cate') === NOTICE_TAB
  const source = { companyId, projectId: call.params.id('project_id') }
  return isNotices ? readAll(call, source, [NOTICES, TASKS]) : readAll(call, source, [NOTICES], false)
}

/** What has come since the page was loaded stays unread. */
function readAll(
  { db, params, user }: Call<'last_id'>,
  { companyId, projectId }: Source,
  kinds: number[],
  /** Of these kinds, or of all others. */
  areMeant = true,
): Reply {
  db.run(
    `update messages set is_read = 1
     where user_id = ? and company_id = ? and project_id = ? and id <= ? and not is_read
       and (kind in (select value from json_each(?))) = ?`,
    user.id,
    companyId,
    projectId,
    params.id('last_id') || Number.MAX_SAFE_INTEGER,
    JSON.stringify(kinds),
    areMeant,
  )
  return done('已全部标记为已读')
}
