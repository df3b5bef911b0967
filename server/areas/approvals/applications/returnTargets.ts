/*
 * Offers at most two places to send an application back to: the last of the earlier steps and the
 * first one. Steps between them aren't offered. Only somebody whose decision is due now gets an
 * answer; others are refused.
 */
import type { ReturnTarget, ReturnTargets } from '../../../../src/service/types/approvalFlow'
import type { Call } from '../../../core/family'
import { facesOf } from '../../../core/people'
import { refuse } from '../../../core/reply'
import { decidersOn } from '../flow/absent'
import { earlierSteps } from '../flow/decide'
import { askedAnew, deciders, duePeople, type Step } from '../flow/flow'
import type { Application } from './application'
import { companyOfApplication } from './moves'

/** Where somebody can send an application back to, with those who would decide there again. */
export function returnTargets({ db, user }: Call, application: Application): ReturnTargets {
  const { flow } = application
  if (!duePeople(flow).some(({ user_id }) => user_id === user.id)) refuse('该审批已被处理或已流转')
  const steps = earlierSteps(flow)
  const [first, last] = [steps[0], steps.at(-1)]
  if (!first || !last) refuse('前面没有审批节点，无法退回')
  const company = companyOfApplication(db, application)
  const targets = (step: Step): ReturnTarget[] => {
    // The people are asked anew before decidersOn looks at them, so the names are those for a
    // fresh round. The step is a new object, and the one in the flow keeps its list.
    const begun = { ...step, people: step.people.map(askedAnew) }
    const ids = decidersOn(begun, company)
      .flatMap(deciders)
      .map(({ user_id }) => user_id)
    const faces = facesOf(db, ids)
    return ids.map((id) => ({
      id: step.id,
      approver_type: step.approver_type,
      username: faces.get(id)?.username ?? '暂无审批人',
    }))
  }
  // With a single earlier step, first and last are the same object, and it is listed once.
  return { up_examine_list: targets(last), one_examine_list: first === last ? [] : targets(first) }
}
