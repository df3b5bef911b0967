import { companyOf } from '../../core/access'
import type { Call, CallOf } from '../../core/family'
import { done, refuse, type Reply } from '../../core/reply'
import { NOTICES } from './kinds'
import { sourceIn, type Source } from './source'

const NOTICE_TAB = 2

/** Whoever looks at what waits for him has no message about it any more, whichever way he has come. */
export function readAbout({ db, user }: Pick<Call, 'db' | 'user'>, recordId: number): void {
  db.run(
    'update messages set is_read = 1 where record_id = ? and user_id = ? and not is_read',
    recordId,
    user.id,
  )
}

export function readOne({ db, params, user }: CallOf<'save_is_read'>): Reply {
  db.run('update messages set is_read = 1 where id = ? and user_id = ?', params.id('record_id'), user.id)
  return done('已读')
}

export function readKind(call: CallOf<'typeMessageRead'>): Reply {
  return readAll(call, sourceIn(call), 'kind = ?', call.params.id('type') || refuse('请选择消息类型'))
}

export function readSource(call: CallOf<'allMessageRead'>): Reply {
  const { companyId } = companyOf(call)
  const isNotices = call.params.id('cate') === NOTICE_TAB
  const source = { companyId, projectId: call.params.id('project_id') }
  return readAll(call, source, isNotices ? 'kind = ?' : 'kind <> ?', NOTICES)
}

function readAll(
  { db, user }: Pick<CallOf<'save_is_read'>, 'db' | 'user'>,
  { companyId, projectId }: Source,
  kinds: string,
  kind: number,
): Reply {
  db.run(
    `update messages set is_read = 1
     where user_id = ? and company_id = ? and project_id = ? and ${kinds} and not is_read`,
    user.id,
    companyId,
    projectId,
    kind,
  )
  return done('已全部标记为已读')
}
