import type { DeletedRecord } from '../../../src/service/types/formRecord'
import { companyOf, SUPER_ADMIN, workspaceOf, type Workspace } from '../../core/access'
import { refuseOlder } from '../../core/changes'
import type { Call, CallOf } from '../../core/family'
import { paged, type Paged } from '../../core/paging'
import { done, forbid, refuse, type Reply } from '../../core/reply'
import { mayDo, rightsOn } from '../../core/rights'
import { now } from '../../core/time'
import { iconOf } from '../applications/builtInApplications'
import { settleNews } from '../messages/marks'
import { announce, noteDeed } from './news'
import { fieldsOfRecord, findRecord, templateOfRecord, type StoredRecord } from './records'
import { countUse } from './registers'
import { removable, removeForGood, usesOf } from './remove'
import { requireChange, workspaceOfRecord } from './rights'
import { templateById, templates } from './templates'

const DAY = 86_400
const LIFETIME = 30 * DAY
/** Others wait meanwhile; the next look at the bin goes on. */
const MOST_REMOVED = 500

/** Whoever runs a company looks after its bin, whichever project department the records come from. */
function requireBin(call: Call, companyId: number): undefined {
  if (!companyOf(call, companyId).companyRole) forbid('只有企业管理员可以使用回收站')
}

/** Only whoever runs the place lets a record go before its time. */
function requireEmptying(call: Call, record: StoredRecord): void {
  const { companyRole, projectRole } = workspaceOfRecord(call, record)
  if (!companyRole && projectRole !== SUPER_ADMIN) refuse('只有管理员可以彻底删除')
}

/** Deletes a record for good, unless those of its title, or the record itself, go by way of the bin. */
export function deleteRecord(call: CallOf<'delForm'>): Reply {
  const { db, params } = call
  const known = findRecord(db, params.id('id'))
  if (known && (known.deleted_at || templateOfRecord(known).recycled)) return binRecord(call)
  const record = removable(call)
  // They go with their register, and only those that the user has been told of.
  const uses = usesOf(db, record).length
  if (params.has('uses') && uses > params.number('uses')) refuseOlder(`已有${uses}条使用记录，请核对后再删除`)
  const { title, parent, afterChange } = templateOfRecord(record)
  if (parent) noteDeed(call, record, `删除了${title}`)
  removeForGood(db, record)
  afterChange?.(call, record.id)
  return done('删除成功')
}

/** The page of a record names its application: it only asks again, because it has missed the answer. */
export const shiftRecord = (call: CallOf<'shiftDelForm'>): Reply =>
  binRecord(call, call.params.has('menu_id'))

/** Moves a record to the bin; from the bin it goes for good. */
function binRecord(call: Call<'id' | 'updatetime'>, isRepeat = false): Reply {
  const { db, params } = call
  const deleted = findRecord(db, params.id('id'))
  if (deleted?.deleted_at) {
    requireEmptying(call, deleted)
    if (!isRepeat) removeForGood(db, deleted)
    return done('删除成功')
  }
  const record = removable(call)
  const template = templateOfRecord(record)
  db.run('update form_records set deleted_at = ? where id = ?', now(), record.id)
  countUse(db, template, record, record.ext1)
  template.afterChange?.(call, record.id)
  settleNews(db, record.id)
  announce(call, record, `删除了${template.title}`)
  return done('删除成功')
}

type DeletedRow = Pick<StoredRecord, 'id' | 'form_id'> & {
  deleted_at: number
  data_title: string
  username: string
}

/**
 * What was deleted last comes first; what has lain there for too long goes for good. A call that names a side of the
 * company gets what lay there, as far as the caller may see it.
 */
export function deletedRecords(call: CallOf<'getDelList'>): Paged<DeletedRecord> {
  const { db, params } = call
  const companyId = params.id('company_id')
  const place = params.has('project_id') ? workspaceOf(call) : requireBin(call, companyId)
  const end = now() - LIFETIME
  const expired = db.all<{ id: number }>(
    'select id from form_records where company_id = ? and deleted_at <= ? limit ?',
    companyId,
    end,
    MOST_REMOVED,
  )
  for (const { id } of expired) {
    const record = findRecord(db, id)
    // Some go with another.
    if (record) removeForGood(db, record)
  }

  const page = paged<DeletedRow>(db, params, {
    columns: `r.id, r.form_id, r.name as data_title, r.deleted_at, coalesce(u.username, '') as username`,
    from: `form_records r left join users u on u.id = r.created_by
      where r.company_id = ?1 and r.deleted_at > ?5 and instr(lower(r.name), lower(?2))
        and (?3 is null or (r.project_id = ?3 and r.form_id in (select value from json_each(?4))))`,
    order: 'r.deleted_at desc, r.id desc',
    values: [
      companyId,
      params.text('keywords').trim(),
      place?.projectId,
      place && readableForms(call, place),
      end,
    ],
  })
  return { ...page, data: page.data.map(deletedRecord) }
}

const readableForms = (call: Call, at: Workspace) =>
  JSON.stringify(
    templates
      .filter(({ application }) => mayDo(rightsOn(call, at, application), at, 'view'))
      .map(({ id }) => id),
  )

function deletedRecord({ form_id, deleted_at, ...row }: DeletedRow): DeletedRecord {
  const { title = '', application = '' } = templateById(form_id) ?? {}
  const days = Math.ceil((deleted_at + LIFETIME - now()) / DAY)
  return { ...row, form_title: title, sy_time_str: `剩余${days}天`, img: iconOf(application) }
}

export function restoreRecord(call: Call<'id'>): Reply {
  const { db, params } = call
  const record = findRecord(db, params.id('id'))
  if (!record?.deleted_at) return refuse('该记录已不在回收站中')
  if (!companyOf(call, record.company_id).companyRole) requireChange(call, record, 'delete')
  const template = templateOfRecord(record)
  // Others may have taken its place in the meantime.
  template.check?.(record, {
    db,
    formId: template.id,
    place: record,
    id: record.id,
    fields: fieldsOfRecord(db, record.id),
  })
  db.run('update form_records set deleted_at = null where id = ?', record.id)
  countUse(db, template, record, record.ext1)
  template.afterChange?.(call, record.id)
  announce(call, record, `还原了${template.title}`)
  return done('还原成功')
}
