/*
 * Fills the first company with templates, rules and applications that stand at different stages.
 * Applications go through apply, oldest first, and then through their own list of moves, where
 * each move works on the application that the one before returned. Templates and rules have to be
 * written first, because an application takes its form from the stored template. All writing is
 * done inside one transaction.
 */
import type { ApprovalControl } from '../../../../src/service/types/approvalControl'
import type { Database } from '../../../core/database'
import { nextId } from '../../../core/ids'
import { now } from '../../../core/time'
import { sampleFiles } from '../../../sample/files'
import type { Sample } from '../../../sample/sample'
import { apply } from '../applications/apply'
import type { Application } from '../applications/application'
import { decideOn, withdrawApplication } from '../applications/moves'
import { earlierSteps, type Decision } from '../flow/decide'
import { waitsFor } from '../flow/flow'
import { filled, HELPER, opinions, sampleApplications, type Move } from './applications'
import { addTemplates } from './templates'

const HOUR = 3600
const A_DAY = 24 * HOUR

/** Templates with their rules, and a month of applications on all stages of their way. */
export const sampleApprovals: Sample = async (service) => {
  const { db } = service
  const company = db.get<{ id: number }>('select id from companies order by id')!
  const projects = db
    .all<{ id: number }>('select id from projects where company_id = ? order by id limit 2', company.id)
    .map(({ id }) => id)
  // The join with company_members makes a name count just when its user belongs to this company.
  // An unknown name ends in an error when id is read.
  const idOf = (name: string) =>
    db.get<{ id: number }>(
      'select u.id from users u join company_members m on m.user_id = u.id where m.company_id = ? and u.username = ?',
      company.id,
      name,
    )!.id
  // Awaited before the transaction opens, because the callback below is synchronous and could not
  // wait for it.
  const files = (await sampleFiles(service)).map(({ name, size, catalog }) => ({
    name,
    size,
    image: catalog,
  }))

  db.transaction(() => {
    const templates = addTemplates(db, company.id, projects, idOf)
    // Copied first, since sort works in place and the list belongs to another module.
    const inOrder = [...sampleApplications].sort((one, other) => other.daysAgo - one.daysAgo)
    inOrder.forEach(({ template, applicant, project, daysAgo, values, moves }, number) => {
      const template_id = templates.get(template)!
      const { label_list } = db.get<{ label_list: string }>(
        'select label_list from approval_templates where id = ?',
        template_id,
      )!
      const controls = JSON.parse(label_list) as ApprovalControl[]
      // The extra hour leaves room for the moves, which follow ten minutes apart: with daysAgo 0
      // and number 0 the first move falls 50 minutes ago and the sixth lands on the present. The
      // minute per number keeps applications of the same day from sharing a time.
      const sentAt = now() - Math.round(daysAgo * A_DAY) - HOUR - number * 60
      let application = apply(
        db,
        {
          template_id,
          company_id: company.id,
          project_id: project === undefined ? 0 : projects[project]!,
          user_id: idOf(applicant),
          controls: filled(controls, values, number % 3 ? [] : files),
          chosen: [],
        },
        sentAt,
      )
      moves.forEach((move, place) => {
        application = make(db, application, move, idOf(HELPER), sentAt + (place + 1) * 10 * 60)
      })
      // Numbers 0, 5, 10 and so on get a remark from the applicant. Its time lies before the first
      // move, although it is written after the last one.
      if (number % 5 === 0) remark(db, application, '资料已核对，纸质件稍后送到办公室。', sentAt + 5 * 60)
    })
    // What is older has been looked at.
    db.run('update approval_entries set is_read = 1 where at < ?', now() - 3 * A_DAY)
  })
}

/**
 * Carries out one move as the person the flow waits for, the first if there are several. When it
 * waits for nobody, the application comes back unchanged and the move has no effect.
 */
function make(db: Database, application: Application, move: Move, helper: number, at: number): Application {
  if (move === 'withdraw') return withdrawApplication(db, application, application.user_id, at)
  const [userId] = waitsFor(application.flow)
  if (!userId) return application
  // The helper takes what is handed over or added; if the helper is the one deciding, the
  // applicant does.
  const other = userId === helper ? application.user_id : helper
  // The whole table is built for each decision, so the search for an earlier step must also work
  // for a flow that has none; it then gives step 0.
  const decisions: Record<typeof move, Decision> = {
    agree: { status: 1 },
    reject: { status: 2 },
    'hand over': { status: 3, people: [other] },
    'add before': { status: 4, people: [other], add_examine_type: 1, approver_type: 0 },
    'send back': { status: 5, step: earlierSteps(application.flow)[0]?.id ?? 0 },
  }
  return decideOn(db, application, userId, { ...decisions[move], remark: opinions[move] }, at)
}

function remark(db: Database, { id, user_id }: Application, text: string, at: number): void {
  db.run(
    `insert into approval_remarks (id, application_id, user_id, remark, file, created_at) values (?, ?, ?, ?, '', ?)`,
    nextId(db),
    id,
    user_id,
    text,
    at,
  )
}
