import { formulaResult } from '../../../../src/service/approvalFormula'
import {
  isControl,
  type ApprovalControl,
  type LinkedApplication,
} from '../../../../src/service/types/approvalControl'
import type { Database } from '../../../core/database'
import { idIn } from '../../../core/params'
import { refuse } from '../../../core/reply'
import { showTime } from '../../../core/time'

/** The filled controls with what the applicant doesn't say himself: results of formulas, and what linked applications are called. */
export function withComputed(db: Database, userId: number, all: ApprovalControl[]): ApprovalControl[] {
  const complete = (control: ApprovalControl): ApprovalControl => {
    if (isControl(control, 'formula')) {
      // Without a number, as after a division by zero, it is stored as null.
      return { ...control, value: formulaResult(control.content[0]?.formula, all, '') }
    }
    if (isControl(control, 'apply') && control.value) {
      return { ...control, value: linked(db, userId, control.value) }
    }
    if (!isControl(control, 'detail')) return control
    const content = control.content.map((row) => ({ ...row, childs: row.childs?.map(complete) }))
    return { ...control, content }
  }
  return all.map(complete)
}

/** Those that are on one of the user's lists in a company of his; nobody links others. */
function linked(db: Database, userId: number, sent: LinkedApplication[]): LinkedApplication[] {
  const found = db.all<{ id: number; name: string; created_at: number }>(
    `select a.id, u.username || '的' || a.template_name as name, a.created_at
     from approval_applications a join users u on u.id = a.user_id
     where a.id in (select value from json_each(?))
       and exists (select 1 from approval_entries e join company_members m on m.user_id = e.user_id
         where e.application_id = a.id and m.company_id = a.company_id and e.user_id = ?)`,
    JSON.stringify(sent.map(({ id }) => idIn(id))),
    userId,
  )
  return sent.map(({ id, name }) => {
    const application = found.find((each) => each.id === idIn(id))
    if (!application)
      return refuse(`关联的申请单${name ? `“${String(name).slice(0, 50)}”` : ''}已不存在，请重新选择`)
    return { id: application.id, name: application.name, createtime: showTime(application.created_at) }
  })
}
