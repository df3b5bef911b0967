/*
 * Connects the operations on applications with the code that carries them out, and registers their
 * tables and the hooks for members who leave. The operations on one application first load it with
 * namedApplication and then pass it on. examineOperation serves withdrawing, urging and deciding
 * alike, told apart by the status that is sent; only decisions go through decisionIn.
 */
import type { ChosenNode } from '../../../../src/service/types/approvalRule'
import { companyOf } from '../../../core/access'
import type { CallOf, Family } from '../../../core/family'
import { forgetCreation } from '../../../core/repeats'
import { done, refuse } from '../../../core/reply'
import { now } from '../../../core/time'
import { applicantPlaceOf } from '../access'
import type { Decision } from '../flow/decide'
import { requireMembers } from '../../../core/people'
import { applicationTable, applicationWith, namedApplication } from './application'
import { apply } from './apply'
import { applicationDetails } from './details'
import { entryTable } from './entries'
import { applicationMemberLeft, passStuckOn } from './leaving'
import { applicationRow, listedApplications } from './list'
import { decideOn, urge, withdrawApplication } from './moves'
import { returnTargets } from './returnTargets'

/**
 * REJECTED is compared with the status of a flow, WITHDRAW and URGE with the operation that the
 * caller sends.
 */
const REJECTED = 2
const WITHDRAW = 6
const URGE = 7

/** What people apply for, on its way through those who decide. */
export const approvalApplicationsFamily: Family = {
  tables: applicationTable + entryTable,
  upgrade: passStuckOn,
  memberLeft: applicationMemberLeft,
  operations: {
    /** Those for which the caller may apply. */
    projectList: (call) =>
      call.db.all(
        'select id as project_id, project_name from projects where company_id = ? order by id',
        companyOf(call).companyId,
      ),

    examineAdd: (call) => {
      const { db, params, user, lostSave } = call
      const place = applicantPlaceOf(call, params.id('company_id'), params.id('project_id'))
      // A corrected one may follow a rejected one.
      if (lostSave?.id) lostSave.isReplaced = applicationWith(db, lostSave.id)?.flow.status === REJECTED
      // The applicant is the caller himself; no parameter can name another.
      const { examine_id, id } = apply(
        db,
        {
          template_id: params.id('template_id'),
          ...place,
          user_id: user.id,
          controls: params.json('label_list'),
          chosen: params.list<ChosenNode>('approver_user_list'),
        },
        now(),
      )
      return done('提交成功', { examine_id, id })
    },

    getExamineList: (call) => {
      const page = listedApplications(call)
      return { ...page, data: page.data.map(applicationRow) }
    },

    examineInfo: (call) => applicationDetails(call, namedApplication(call)),

    examineOperation: (call) => {
      const { db, params, user } = call
      const application = namedApplication(call)
      const status = params.number('status')
      if (status === WITHDRAW) {
        withdrawApplication(db, application, user.id, now())
        // Reached only if the withdrawal wasn't refused, so a failed attempt leaves the record of
        // the creation alone.
        forgetCreation(call, application.id)
      } else if (status === URGE) urge(db, application, user.id)
      else {
        // A later step may wait for him as well, which he hasn't seen yet.
        if (call.lostSave) refuse('刚才的审批已经提交，请核对后再操作')
        const decision = decisionIn(call, application.company_id)
        // The remark is trimmed already, so blanks count as silence, while a file alone is opinion
        // enough.
        const isSilent = !decision.remark && !decision.file
        // decisionIn lets only 1 to 5 through, so this asks for an opinion with 1 and 2, but not
        // with 3, 4 or 5.
        if (application.is_opinion && isSilent && status <= 2) refuse('请填写审批意见')
        if (status === 4 && !application.is_countersign_auth) refuse('该审批不可加签')
        decideOn(db, application, user.id, decision, now())
      }
      return done('操作成功')
    },

    backUser: (call) => returnTargets(call, namedApplication(call)),
  },
}

/**
 * Turns the parameters into the shape that each status needs. The people are checked as members of
 * the company whatever the status is, though only 3 and 4 pass them on.
 */
function decisionIn({ db, params }: CallOf<'examineOperation'>, companyId: number): Decision {
  const said = { remark: params.text('remark').trim(), file: params.text('file') }
  const people = requireMembers(db, companyId, params.ids('user_id'))
  const status = params.number('status')
  switch (status) {
    case 1:
    case 2:
      return { ...said, status }
    case 3:
      return { ...said, status, people }
    case 4: {
      const type = params.number('add_approver_type')
      // Values outside the known ones fall back instead of being refused: an add_examine_type of 5
      // becomes 1, and an add_approver_type of 5 becomes 0.
      const add_examine_type = params.number('add_examine_type') === 2 ? 2 : 1
      return { ...said, status, people, add_examine_type, approver_type: type === 1 || type === 2 ? type : 0 }
    }
    case 5:
      return { ...said, status, step: params.id('back_examine_id') }
    default:
      return refuse('没有此操作')
  }
}
