/*
 * Answers one application as its reader needs it: the stored row with names, the flow as nodes,
 * and the neighbours in his waiting list. The flow is first adjusted for people who have left; the
 * nodes, the status and examine_status all come from that adjusted flow, which isn't stored here.
 * Opening the details also writes, as it marks the caller's entries as read.
 */
import type { ApprovalDetail } from '../../../../src/service/types/approvalApplication'
import type { ApprovalControl } from '../../../../src/service/types/approvalControl'
import type { ApprovalNode, NodeApprover } from '../../../../src/service/types/approvalFlow'
import type { Database } from '../../../core/database'
import type { CallOf } from '../../../core/family'
import { now, showTime } from '../../../core/time'
import { deciders, hasAgreed, NOBODY, stateOf, waitsFor, type Flow, type Person } from '../flow/flow'
import { facesOf } from '../../../core/people'
import { readAbout } from '../../messages/marks'
import type { Application } from './application'
import { COPIED, WAITING } from './entries'
import { originName } from './list'
import { presentFlow } from './moves'
import { withNames } from './names'

/** An application as the caller sees it, who has read it now. */
export function applicationDetails(call: CallOf<'examineInfo'>, application: Application): ApprovalDetail {
  const { db, user } = call
  const { flow: stored, label_list, created_at, ...shown } = application
  const flow = presentFlow(db, application, stored, now())
  // Covers each list of the caller at once, since one application can be on several. It has to
  // come before nodesOf, which counts the copied people who have read it, so that he is among
  // them.
  db.run(
    'update approval_entries set is_read = 1 where application_id = ? and user_id = ?',
    application.id,
    user.id,
  )
  readAbout(call, application.id)
  // The left join keeps the row when the project is 0 or dissolved; originName then supplies the
  // text, which is empty for 0.
  const names = db.get<Pick<ApprovalDetail, 'company_name' | 'project_name' | 'username' | 'avatar'>>(
    `select c.name as company_name, ${originName('?2')} as project_name, u.username, u.avatar
     from companies c join users u on u.id = ?1 left join projects p on p.id = ?2 where c.id = ?3`,
    application.user_id,
    application.project_id,
    application.company_id,
  )!
  return {
    ...shown,
    ...names,
    status: flow.status,
    createtime: showTime(created_at),
    label_list: withNames(db, application.company_id, JSON.parse(label_list) as ApprovalControl[]),
    examine_user_group: nodesOf(db, application.id, flow),
    examine_status: waitsFor(flow).includes(user.id) ? 0 : 1,
    ...neighboursOf(call, application),
  }
}

/**
 * The application among those that wait for the caller: in the project department where the caller is, or in all. Calls that
 * don't say where that is go by the place that is recorded for him.
 */
function neighboursOf(
  { db, params, user }: CallOf<'examineInfo'>,
  { id, company_id, project_id }: Application,
) {
  // Narrows to the application's project only if the caller is in that same project. For an
  // application of project 7, a caller in 7 steps through those of 7, while one in 3 steps through
  // the whole company. Project 0 doesn't narrow either. If no place is known, the comparison with
  // null isn't true, and the list stays with the application's project. The order matches that of
  // the list page.
  const waiting = db.all<{ id: number; examine_id: number }>(
    `select a.id, a.examine_id from approval_entries e join approval_applications a on a.id = e.application_id
     where e.user_id = ?1 and e.list = ?2 and a.company_id = ?3
       and (a.project_id = ?4 or ?4 <> coalesce(?5, (select record_pid from users where id = ?1)) or ?4 = 0)
     order by e.at desc, a.id desc`,
    user.id,
    WAITING,
    company_id,
    project_id,
    params.has('project_id') ? params.id('project_id') : null,
  )
  // It is -1 once the application no longer waits for the caller. Without the check below,
  // waiting[0] would then pass for the next one. At place 0 there is nothing above, so up_id is
  // ''.
  const place = waiting.findIndex((other) => other.id === id)
  const [up, below] = place < 0 ? [] : [waiting[place - 1], waiting[place + 1]]
  return {
    pending_count: waiting.length,
    up_id: up?.id ?? '',
    up_examine_id: up?.examine_id ?? '',
    below_id: below?.id ?? '',
    below_examine_id: below?.examine_id ?? '',
  }
}

function nodesOf(db: Database, applicationId: number, flow: Flow): ApprovalNode[] {
  const readers = new Set(
    db
      .all<{ user_id: number }>(
        'select user_id from approval_entries where application_id = ? and list = ? and is_read',
        applicationId,
        COPIED,
      )
      .map(({ user_id }) => user_id),
  )
  // Gathers the deciders too, so that one call of facesOf serves all nodes.
  const everybody = flow.steps.flatMap(({ people }) => people.flatMap((one) => [one, ...deciders(one)]))
  const faces = facesOf(db, [...new Set(everybody.map(({ user_id }) => user_id))])

  const shown = (person: Person) => ({
    user_id: person.user_id,
    username: person.user_id === NOBODY ? '暂无审批人' : (faces.get(person.user_id)?.username ?? ''),
    avatar: faces.get(person.user_id)?.avatar ?? '',
    status: person.status,
    audit_time: person.at ? showTime(person.at) : '',
    remark: person.remark,
    file: person.file,
  })
  function approver(person: Person): NodeApprover {
    // Pages show the first alone: whoever has decided.
    const successors = person.child.length ? deciders(person).sort((one, other) => other.at - one.at) : []
    // The latest decision comes first in child, and its add_examine_type stands for the whole
    // entry; without successors the person's own does.
    return {
      ...shown(person),
      is_auto_consent: deciders(person).some(({ user_id, status }) => user_id === NOBODY && status === 1)
        ? 1
        : 0,
      add_examine_type: (successors[0] ?? person).add_examine_type,
      child: successors.map(shown),
    }
  }

  return flow.steps.map((step): ApprovalNode => {
    const { type, name, from_type, add_type, approver_type, people } = step
    const state = stateOf(flow, step)
    // Steps of type 1 count who has read their copy, others who has agreed: with three people
    // copied and two readers, yes_count is 2 and count 3. A step without a state gets status 0
    // like a real 0, and only is_show tells them apart.
    const isDone = type === 1 ? ({ user_id }: Person) => readers.has(user_id) : hasAgreed
    return {
      type,
      name,
      from_type,
      add_type,
      approver_type,
      status: state ?? 0,
      is_show: state === undefined ? 0 : 1,
      yes_count: people.filter(isDone).length,
      count: people.length,
      examine_user: people.map(approver),
    }
  })
}
