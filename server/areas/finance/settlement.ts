/*
 * Reads and saves the final account of a project, for which the table holds one row at most. Both
 * operations find the project from the call and check the user's right before they touch the
 * table. They share the name made by accountOf: reading returns the state kept under it as
 * updatetime, and saving hands it to replacing before anything is written. Prices are text, stored
 * as typed except for outer spaces.
 */
import type { Id } from '../../../src/service/reply'
import type { SettlementFigures } from '../../../src/service/types/settlement'
import { projectOf } from '../../core/access'
import { replacing, stateOf } from '../../core/changes'
import type { CallOf, Family } from '../../core/family'
import { nextId } from '../../core/ids'
import { done, refuse, type Reply } from '../../core/reply'
import { requireRight, requireView } from '../../core/rights'
import { startOf } from '../../core/time'

const APPLICATION = '结算资料'

/** The final account of each project department. */
export const settlementTables = `
  create table if not exists settlements (
    id integer primary key,
    project_id integer not null unique references projects on delete cascade,
    approval_time text not null,
    approval_price text not null,
    close_price text not null
  );
`

/**
 * Reading and saving must use the same name, or updatetime would tell of something other than the
 * account being saved.
 */
const accountOf = (projectId: number) => `final account ${projectId}`

export const settlementOperations: Family['operations'] = {
  getBalanceInfo: settlementOf,
  getSaveBalance: saveSettlement,
}

function settlementOf(call: CallOf<'getBalanceInfo'>): SettlementFigures {
  const at = projectOf(call)
  requireView(call, at, APPLICATION)
  const updatetime = stateOf(call.db, accountOf(at.projectId))
  const stored = call.db.get<Omit<SettlementFigures, 'updatetime'>>(
    `select id, approval_time as approval_time_str, approval_price, close_price
     from settlements where project_id = ?`,
    at.projectId,
  )
  // Without a row, stored is undefined and spreads to nothing, so the empty figures stand.
  // updatetime is given in either case.
  return { id: '', approval_time_str: '', approval_price: '', close_price: '', ...stored, updatetime }
}

/** Emptied figures take the account back a step. */
function saveSettlement(call: CallOf<'getSaveBalance'>): Reply<{ id: Id }> {
  const { db, params } = call
  const at = projectOf(call)
  requireRight(call, at, APPLICATION, 'step')
  replacing(call, accountOf(at.projectId))
  const day = params.text('approval_time').trim()
  // An empty day passes, so that the figures can be emptied again.
  if (day && startOf(day) === undefined) refuse('请选择正确的送审日期')
  // The new id counts for a first save only; later the row keeps its own id, and returning hands
  // that one back. The conflict clause depends on project_id being unique in the table.
  const { id } = db.get<{ id: number }>(
    `insert into settlements (id, project_id, approval_time, approval_price, close_price) values (?, ?, ?, ?, ?)
     on conflict (project_id) do update set approval_time = excluded.approval_time,
       approval_price = excluded.approval_price, close_price = excluded.close_price returning id`,
    nextId(db),
    at.projectId,
    day,
    params.text('approval_price').trim(),
    params.text('close_price').trim(),
  )!
  return done('保存成功', { id })
}
