/*
 * Turns a request into a stored application and starts its flow. The template, the rule and the
 * applicant's right to apply are checked first, then the values are filled in and the chosen nodes
 * become steps. Only then are ids drawn and the row written, so a request refused by those checks
 * leaves no application behind. At the end the applicant gets his entry and moveOn takes the flow
 * further.
 */
import { applyRefusals } from '../../../../src/service/applyRefusals'
import { missingControl, requiredDetails } from '../../../../src/service/missingControl'
import type { ApprovalControl } from '../../../../src/service/types/approvalControl'
import type { ChosenNode } from '../../../../src/service/types/approvalRule'
import type { Database } from '../../../core/database'
import { nextId } from '../../../core/ids'
import { insert } from '../../../core/insert'
import type { Sent } from '../../../core/params'
import { refuse } from '../../../core/reply'
import { dayOf } from '../../../core/time'
import { filledControls, TEMPLATE_CHANGED, wordsIn } from '../controls'
import { start } from '../flow/decide'
import { mayApply, processesAt } from '../rules/process'
import { stepsFor } from '../rules/steps'
import { templateWith } from '../templates/template'
import type { Application } from './application'
import { nodesAsChosen } from './chosen'
import { withComputed } from './computed'
import { enter, OWN } from './entries'
import { moveOn } from './moves'
import { withNames } from './names'

interface Request {
  template_id: number
  company_id: number
  project_id: number
  user_id: number
  /** The controls as they were sent, with their values. */
  controls: unknown
  /** The nodes as the applicant left them. */
  chosen: Sent<ChosenNode>[]
}

/** Sends an application on its way, which is fixed from now on. */
export function apply(db: Database, request: Request, at: number): Application {
  const { template_id, company_id, project_id, user_id, chosen } = request
  const template = templateWith(db, template_id)
  // A missing template gives undefined here, so it is refused in the same words as one of another
  // company.
  if (template?.company_id !== company_id) refuse('模板不存在或已删除')
  if (!template.status) refuse(applyRefusals.stopped)
  const origin = { type: project_id ? 2 : 1, project_id } as const
  const process = processesAt(db, company_id, origin, template_id).get(template_id)
  if (!process) refuse(applyRefusals.ruleOff)
  if (!mayApply(process, user_id)) refuse(applyRefusals.notForHim)
  const designed = JSON.parse(template.label_list) as ApprovalControl[]
  const controls = withComputed(db, user_id, filledControls(designed, request.controls))
  // The form asks for what it knows to be required.
  if (missingControl(controls, requiredDetails(designed))) refuse(TEMPLATE_CHANGED)
  const place = { company_id, project_id }
  const steps = nodesAsChosen(db, place, process, chosen).flatMap((node) =>
    stepsFor(db, place, node, user_id),
  )
  // Two ids are reserved at once, and examine_id takes the second: if 40 is drawn, the application
  // has id 40 and examine_id 41.
  const id = nextId(db, 'record', 2)
  const application: Application = {
    id,
    examine_id: id + 1,
    company_id,
    project_id,
    template_id,
    template_name: template.name,
    user_id,
    code: nextCode(db, company_id, at),
    is_opinion: process.is_opinion,
    is_countersign_auth: process.rule.is_countersign_auth,
    label_list: JSON.stringify(withNames(db, company_id, controls)),
    flow: start(steps, at),
    created_at: at,
  }
  // The flow is stored as text, and its status is copied into a column of its own so that queries
  // needn't parse it. The search words come from the controls as they were before withNames.
  insert(db, 'approval_applications', {
    ...application,
    flow: JSON.stringify(application.flow),
    status: application.flow.status,
    words: wordsIn(controls),
  })
  enter(db, id, OWN, [user_id], at, true)
  return moveOn(db, application, application.flow, at)
}

/** The day and a number within it: 202605010001. */
function nextCode(db: Database, companyId: number, at: number): string {
  const day = dayOf(at).replaceAll('-', '')
  // A colon sorts right after the digit 9, so the range from '20260501' to '20260501:' holds that
  // day's codes, however long their number. The number starts at the ninth character and is
  // compared as an integer, because as text '9999' would beat '10000'.
  const last = db.get<{ number: number | null }>(
    `select max(cast(substr(code, 9) as integer)) as number from approval_applications
     where company_id = ? and code between ? and ?`,
    companyId,
    day,
    `${day}:`,
  )
  // The first code of a day finds null and gets 0001; after 0012 comes 0013. Padding only sets a
  // minimum, so 9999 is followed by 10000 with five digits.
  return day + String((last?.number ?? 0) + 1).padStart(4, '0')
}
