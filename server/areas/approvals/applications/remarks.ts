/*
 * Stores notes on an application and lists them, newest first. Both operations start with
 * examinedApplication, which stops whoever may not open the application. Adding a note sends the
 * 'remarked' news, and listing the notes settles that news for the reader alone.
 */
import type { ApprovalComment } from '../../../../src/service/types/approvalApplication'
import type { CallOf, Family } from '../../../core/family'
import { insert } from '../../../core/insert'
import { done, isAllowed, refuse } from '../../../core/reply'
import { now, showTime } from '../../../core/time'
import { examinedApplication } from './application'
import { reachedBy } from './entries'
import { settle, tell } from './news'

/**
 * A row as the query gives it: the time is still a number and the addresses are one string, until
 * remarkList converts both.
 */
type Row = Omit<ApprovalComment, 'num' | 'file'> & { created_at: number; file: string }

/** What people note on an application, beside their decisions. */
export const approvalRemarksFamily: Family = {
  tables: `
    create table if not exists approval_remarks (
      id integer primary key,
      application_id integer not null references approval_applications on delete cascade,
      user_id integer not null references users on delete cascade,
      remark text not null,
      -- Stored addresses joined by commas.
      file text not null,
      created_at integer not null
    );
    create index if not exists remarks_of_application on approval_remarks (application_id);
  `,
  operations: {
    remarkAdd: (call) => {
      const { db, params, user } = call
      const application = examinedApplication(call)
      const [remark, file] = [params.text('remark').trim(), params.text('file')]
      // An attachment is enough by itself: a remark of nothing but spaces is refused only if no
      // file comes with it.
      if (!remark && !file) refuse('请填写备注')
      const written = { application_id: application.id, user_id: user.id, remark, file, created_at: now() }
      const id = insert(db, 'approval_remarks', written)
      // The new remark is stored by now, so writersOn can return its author too; the filter below
      // takes him out.
      const everybody = [...reachedBy(db, application.id), ...writersOn(call, application.id)]
      const others = everybody.filter((userId) => userId !== user.id)
      tell(db, 'remarked', application, others)
      return done('添加成功', { id })
    },

    remarkList: (call) => {
      const { id } = examinedApplication(call)
      // Only 'remarked' is settled, so a request to decide on the same application stays unread.
      settle(call.db, ['remarked'], id, call.user.id)
      const remarks = call.db.all<Row>(
        `select u.username, u.avatar, r.remark, r.file, r.created_at
         from approval_remarks r join users u on u.id = r.user_id where r.application_id = ? order by r.id desc`,
        id,
      )
      const data = remarks.map(({ created_at, file, ...remark }): ApprovalComment => ({
        ...remark,
        num: showTime(created_at),
        file: file.split(',').filter(Boolean),
      }))
      return { data }
    },
  },
}

/** Those who have noted something, while they may open the application: it needn't have reached them. */
function writersOn(call: CallOf<'remarkAdd'>, applicationId: number): number[] {
  const writers = call.db.all<{ user_id: number }>(
    'select distinct user_id from approval_remarks where application_id = ?',
    applicationId,
  )
  // Repeats the check of the present call under the writer's id, so somebody who has lost his
  // access since he wrote is left out instead of failing the whole call.
  const mayOpen = (id: number) =>
    isAllowed(() => examinedApplication({ ...call, user: { ...call.user, id } }))
  return writers.map(({ user_id }) => user_id).filter(mayOpen)
}
