import type { FormField } from '../../../src/service/types/formField'
import type { FormRecord } from '../../../src/service/types/formRecord'
import type { Database } from '../../core/database'
import { refuse } from '../../core/reply'
import { showDay, showTime } from '../../core/time'
import { withoutLinks } from './listedFields'
import { templates } from './templates'
import { templateOfRecord, withTexts, type StoredRecord } from './records'

export interface Names {
  username: string
  last_username: string
  project_name: string
  check_man: string
  check_man_avatar: string
}

/** What both lists and details say about a record beside its fields. */
export function describe(record: StoredRecord & Names) {
  const {
    company_id,
    name,
    created_by,
    updated_by,
    created_at,
    updated_at,
    deleted_at,
    checked_by,
    checked_at,
    ...rest
  } = record
  const { title, named = [] } = templateOfRecord(record)
  const isRegister = templates.some(({ parent }) => parent === title)
  return {
    ...withTexts(rest),
    check_status: Number(record.check_status),
    check_status2: Number(record.check_status2),
    check_status3: Number(record.check_status3),
    user_id: created_by,
    form_title: title,
    createtime: created_at,
    updatetime: updated_at,
    createtime_str: showTime(created_at),
    updatetime_str: showTime(updated_at),
    ext3_str: named.includes('ext3') ? record.ext3 : '',
    ext5_str: named.includes('ext5') ? record.ext5 : '',
    check_time: checked_at ? showTime(checked_at) : '',
    zhyg_time: isRegister ? latestUse(record) : showTime(updated_at),
  }
}

/** A register that was never used keeps the time of its founding there. */
const latestUse = ({ ext5, ext6 }: StoredRecord) => (Number(ext6) ? showDay(Number(ext5)) : '')

/** Joins the names to records r. */
export const withNames = `
  left join users a on a.id = r.created_by
  left join users b on b.id = r.updated_by
  left join users k on k.id = r.checked_by
  left join projects p on p.id = r.project_id`
export const nameColumns = `
  coalesce(a.username, '') as username, coalesce(b.username, '') as last_username,
  coalesce(p.project_name, '') as project_name, coalesce(k.username, '') as check_man,
  coalesce(k.avatar, '') as check_man_avatar`

/** In bytes: what the fields of all records in an answer may take, while everybody else waits for it. */
const LARGEST_LIST = 50_000_000

/** Refuses a list of records whose fields would take too much room together. */
export function requireShort(db: Database, ids: number[]): void {
  const { size } = db.get<{ size: number }>(
    `select total(octet_length(coalesce(listed, data_object))) as size from form_contents
     where record_id in (select value from json_each(?))`,
    JSON.stringify(ids),
  )!
  if (size > LARGEST_LIST) refuse('内容过多，请缩小查询范围')
}

/** The rows of a page in the order of the ids. */
export function listRows(db: Database, ids: number[]): FormRecord[] {
  requireShort(db, ids)
  const rows = db.all<StoredRecord & Names & { data_object: string }>(
    `select r.*, ${nameColumns}, coalesce(c.listed, c.data_object) as data_object
     from json_each(?) wanted join form_records r on r.id = wanted.value
     join form_contents c on c.record_id = r.id ${withNames} order by wanted.key`,
    JSON.stringify(ids),
  )
  const beside = new Map(besideOf(db, rows))
  return rows.map(({ data_object, ...row }) => ({
    ...describe(row),
    ...(templateOfRecord(row).namedByChange && { username: row.last_username }),
    ...beside.get(row.id),
    ...templateOfRecord(row).listed?.(withTexts(row), JSON.parse(data_object) as FormField[]),
    data_object: withoutLinks(data_object),
  }))
}

/** What the lists of some titles give with their records. */
const besideOf = (db: Database, rows: StoredRecord[]) =>
  [...new Set(rows.map(templateOfRecord))].flatMap((template) => [
    ...(template.beside?.(
      db,
      rows.filter((row) => row.form_id === template.id),
    ) ?? []),
  ])
