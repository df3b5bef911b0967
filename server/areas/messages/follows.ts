/*
 * Keeps which records each user follows, one row per user and record, and lists them with current
 * names. `attention` toggles a row, `focus_edit` pins or removes one by its own id, and
 * `focus_list` joins the rows with what `nameOfRecord` and `placeOfRecord` say about the records
 * at that moment. A row holds no title, so a renamed record shows its new name at once. Other
 * areas ask `followOf` for the caller's follow and call `endFollows` for a record that is gone.
 */
import type { FollowRecord } from '../../../src/service/types/message'
import { companyOf, nameOfRecord, placeOfRecord } from '../../core/access'
import type { Database } from '../../core/database'
import type { CallOf, Family } from '../../core/family'
import { nextId } from '../../core/ids'
import { pageOf, type Paged } from '../../core/paging'
import { done, isAllowed, refuse, type Reply } from '../../core/reply'
import { showTime } from '../../core/time'
import { iconOf } from '../applications/builtInApplications'
import { templateOf } from '../forms/templates'

/**
 * Also the type that `listFollows` reports for the book kinds from 8 up, whatever was stored.
 */
const FORM_RECORD = 1
/** Inquiries, ledgers and purchase orders are listed as the records of a book are. */
const FIRST_OF_BOOKS = 8

/** The caller's follow of a record; empty when there is none. */
export function followOf(db: Database, userId: number, recordId: number): number | '' {
  const follow = db.get<{ id: number }>(
    'select id from follows where user_id = ? and elevancy_id = ?',
    userId,
    recordId,
  )
  return follow?.id ?? ''
}

/** Nobody can follow what is gone. */
export function endFollows(db: Database, recordId: number): void {
  db.run('delete from follows where elevancy_id = ?', recordId)
}

/**
 * `project_id` is 0 for records of the company itself and so has no foreign key; the trigger does
 * for a deleted project what the cascades do for users and companies.
 */
export const followsFamily: Family = {
  tables: `
    create table if not exists follows (
      id integer primary key,
      user_id integer not null references users on delete cascade,
      company_id integer not null references companies on delete cascade,
      project_id integer not null default 0,
      -- The kind of the record: 0 task, 1 form record, 2 notice, 3 album, 4 work log, 5 reminder, 6 report,
      -- 8 inquiry, 9 labour ledger or purchase order, 10 machinery ledger.
      type integer not null,
      elevancy_id integer not null,
      is_top integer not null default 0,
      created_at integer not null default (unixepoch()),
      unique (user_id, elevancy_id)
    );
    create index if not exists followers_of_record on follows (elevancy_id);
    create index if not exists follows_of_company on follows (company_id);
    create trigger if not exists follows_of_dissolved_project after delete on projects begin
      delete from follows where company_id = old.company_id and project_id = old.id;
    end;
  `,
  operations: {
    /** The same call follows and unfollows. */
    attention: (call) => {
      const { db, params, user } = call
      const recordId = params.id('elevancy_id') || refuse('请选择要关注的内容')
      // Deleting comes first and its row count tells whether there was a follow. It also comes
      // before `placeOfRecord`, so somebody who may no longer see a record can still unfollow it.
      if (db.run('delete from follows where user_id = ? and elevancy_id = ?', user.id, recordId)) {
        return done('已取消关注')
      }
      // Company and project are taken from the record, not from the request, because the list
      // filters by them.
      const { company_id, project_id } = placeOfRecord(call, recordId)
      db.run(
        'insert into follows (id, user_id, company_id, project_id, type, elevancy_id) values (?, ?, ?, ?, ?, ?)',
        nextId(db),
        user.id,
        company_id,
        project_id,
        params.number('type'),
        recordId,
      )
      return done('关注成功')
    },
    focus_list: listFollows,
    focus_edit: changeFollow,
  },
}

/**
 * The query gives these fields; the omitted ones are worked out for each record in `listFollows`.
 */
type Row = Omit<FollowRecord, 'title' | 'form_title' | 'createtime' | 'img'> & {
  elevancy_id: number
  created_at: number
}

/**
 * Pinned ones first, then the latest; in a project department with those of the company, which are at hand there too.
 * A record in the recycle bin, or closed to the caller by now, is left out.
 */
function listFollows(call: CallOf<'focus_list'>): Paged<FollowRecord> {
  const { db, params, user } = call
  // With project 7 this finds follows of places 0 and 7, with project 0 those of the whole
  // company.
  const rows = db.all<Row>(
    `select f.id, f.type, f.elevancy_id, f.project_id, f.is_top, f.created_at, coalesce(n.type, '') as msg_type
     from follows f left join notices n on n.id = f.elevancy_id
     where f.user_id = ?1 and f.company_id = ?2 and (?3 = 0 or f.project_id in (0, ?3))
     order by f.is_top desc, f.id desc`,
    user.id,
    companyOf(call).companyId,
    params.id('project_id'),
  )
  // An empty keyword is part of every name and so filters nothing.
  const keyword = params.text('keyword').trim().toLowerCase()
  // Names and access are known only record by record, so the filtering happens here and not in
  // SQL. A book record of type 9 leaves as type 1, with the form's name as title and its own name
  // in `form_title`; a notice keeps type 2 and an empty `form_title`.
  const follows = rows.flatMap(({ created_at, ...row }): FollowRecord[] => {
    const record = nameOfRecord(call, row.elevancy_id)
    if (!record?.name.toLowerCase().includes(keyword)) return []
    if (!isAllowed(() => placeOfRecord(call, row.elevancy_id))) return []
    const isInBook = row.type === FORM_RECORD || row.type >= FIRST_OF_BOOKS
    return [
      {
        ...row,
        type: isInBook ? FORM_RECORD : row.type,
        title: isInBook ? record.title : record.name,
        form_title: isInBook ? record.name : '',
        createtime: showTime(created_at),
        img: isInBook ? iconOf(templateOf(record.title)?.application ?? record.title) : '',
      },
    ]
  })
  // Paging has to come last: cut earlier, pages would have gaps and the total would count hidden
  // records.
  return pageOf(follows, params)
}

function changeFollow({ db, params, user }: CallOf<'focus_edit'>): Reply {
  const id = params.id('id')
  const isRemoval = params.text('edit_type') === 'del'
  const isTop = params.id('is_top') === 1
  // Both statements ask for the user's id, so a follow of somebody else counts as not found.
  // Pinning what is pinned already still matches its row and succeeds.
  const changed = isRemoval
    ? db.run('delete from follows where id = ? and user_id = ?', id, user.id)
    : db.run('update follows set is_top = ? where id = ? and user_id = ?', isTop, id, user.id)
  if (!changed) refuse('该关注不存在或已移除')
  if (isRemoval) return done('移除成功')
  return done(isTop ? '置顶成功' : '已取消置顶')
}
