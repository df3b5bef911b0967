import type { DeletedRecord } from '../../../src/service/types/formRecord'
import { companyOf } from '../../core/access'
import type { Call, CallOf } from '../../core/family'
import { paged, type Paged } from '../../core/paging'
import { done, forbid, refuse, type Reply } from '../../core/reply'
import { now } from '../../core/time'
import { iconOf } from '../applications/builtInApplications'
import { noteOperation } from '../records/operationRecords'
import { findRecord, templateOfRecord, type StoredRecord } from './records'
import { countUse } from './registers'
import { removable, removeForGood } from './remove'
import { templateById } from './templates'

const DAY = 86_400
const LIFETIME = 15 * DAY

/** Who runs a company looks after its bin, whichever project department the records come from. */
function requireBin(call: Call, companyId: number): void {
  if (!companyOf(call, companyId).companyRole) forbid('只有企业管理员可以使用回收站')
}

/** Moves a record to the bin; from the bin it goes for good. */
export function binRecord(call: CallOf<'shiftDelForm'>): Reply {
  const { db, params } = call
  const deleted = findRecord(db, params.id('id'))
  if (deleted?.deleted_at) {
    requireBin(call, deleted.company_id)
    // The page of a record names its application: it only asks again, because it has missed the answer.
    if (!params.has('menu_id')) removeForGood(db, deleted)
    return done('删除成功')
  }
  const record = removable(call)
  const template = templateOfRecord(record)
  db.run('update form_records set deleted_at = ? where id = ?', now(), record.id)
  countUse(db, template, record.ext1)
  noteOperation(call, record, record.id, `删除了${template.title}`)
  return done('删除成功')
}

type DeletedRow = Pick<StoredRecord, 'id' | 'form_id'> & {
  deleted_at: number
  data_title: string
  username: string
}

/** What was deleted last comes first; what has lain there for too long goes for good. */
export function deletedRecords(call: CallOf<'getDelList'>): Paged<DeletedRecord> {
  const { db, params } = call
  const companyId = params.id('company_id')
  requireBin(call, companyId)
  const expired = db.all<{ id: number }>(
    'select id from form_records where company_id = ? and deleted_at <= ?',
    companyId,
    now() - LIFETIME,
  )
  for (const { id } of expired) removeForGood(db, findRecord(db, id)!)

  const page = paged<DeletedRow>(db, params, {
    columns: `r.id, r.form_id, r.name as data_title, r.deleted_at, coalesce(u.username, '') as username`,
    from: `form_records r left join users u on u.id = r.created_by
      where r.company_id = ? and r.deleted_at is not null`,
    order: 'r.deleted_at desc, r.id desc',
    values: [companyId],
  })
  return { ...page, data: page.data.map(deletedRecord) }
}

function deletedRecord({ form_id, deleted_at, ...row }: DeletedRow): DeletedRecord {
  const { title = '', application = '' } = templateById(form_id) ?? {}
  const days = Math.ceil((deleted_at + LIFETIME - now()) / DAY)
  return { ...row, form_title: title, sy_time_str: `剩余${days}天`, img: iconOf(application) }
}

export function restoreRecord(call: Call<'id'>): Reply {
  const { db, params } = call
  const record = findRecord(db, params.id('id'))
  if (!record?.deleted_at) return refuse('该记录已不在回收站中')
  requireBin(call, record.company_id)
  const template = templateOfRecord(record)
  // Others may have taken its place in the meantime.
  template.check?.(record, { db, formId: template.id, place: record, id: record.id })
  db.run('update form_records set deleted_at = null where id = ?', record.id)
  countUse(db, template, record.ext1)
  noteOperation(call, record, record.id, `还原了${template.title}`)
  return done('还原成功')
}
