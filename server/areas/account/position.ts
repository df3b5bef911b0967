import { workspaceOf } from '../../core/access'
import type { Family } from '../../core/family'
import { profileOf } from '../../core/profile'
import { done } from '../../core/reply'

/** Who the user is and where the user works. */
export const positionFamily: Family = {
  operations: {
    'POST /api/personal/getUserinfo': ({ db, user }) => profileOf(db, user.id),

    'POST /api/common/getNowPosition': ({ db, user }) =>
      db.get('select record_cid, record_pid from users where id = ?', user.id),

    'POST /api/user/recordCompanyProject': (call) => {
      const { companyId, projectId } = workspaceOf(call)
      call.db.run(
        'update users set record_cid = ?, record_pid = ? where id = ?',
        companyId,
        projectId,
        call.user.id,
      )
      return done('切换成功')
    },
  },
}
