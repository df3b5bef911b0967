/*
 * Answers who the user is, with profile and balances in one object, and remembers the chosen
 * workspace in users: getHomeRecordId writes the pair of ids that getHomeGainId reads back.
 */
import type { HomePosition } from '../../../src/service/types/session'
import { workspaceOf } from '../../core/access'
import type { Family } from '../../core/family'
import { profileOf } from '../../core/profile'
import { done, endSession } from '../../core/reply'
import { balancesOf } from '../personal/referral/balances'

/** Who the user is and where the user works. */
export const positionFamily: Family = {
  operations: {
    getUserInfo: ({ db, user }) => ({ ...profileOf(db, user.id), ...balancesOf(db, user.id) }),

    // If the user's row is gone, the call goes to endSession instead of answering with nothing.
    getHomeGainId: ({ db, user }) =>
      db.get<HomePosition>('select record_cid, record_pid from users where id = ?', user.id) ?? endSession(),

    getHomeRecordId: (call) => {
      // The ids that are stored come from workspaceOf, not straight from the parameters.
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
