/*
 * Keeps a history of what people did to records and hands it out page by page, newest first. Other
 * code writes to it through noteOperation, or through noteOnce where repeated deeds should make
 * one entry. Entries vanish with their company by the foreign key, and with their project
 * department by a trigger, since project_id may be 0 and so can't be a reference.
 */
import { placeOfRecord, type Place } from './access'
import type { Author, Call, Family } from './family'
import { nextId } from './ids'
import { paged } from './paging'
import { refuse } from './reply'
import { now, showTime } from './time'

/** Keeps who did what to a record, for its operation records. */
export function noteOperation(
  { db, user }: Author,
  place: Place,
  recordId: number,
  info: string,
  time = now(),
): void {
  db.run(
    `insert into operation_records (id, record_id, company_id, project_id, user_id, info, created_at)
     values (?, ?, ?, ?, ?, ?, ?)`,
    nextId(db),
    recordId,
    place.company_id,
    place.project_id,
    user.id,
    info,
    time,
  )
}

/**
 * As noteOperation, for what somebody does many times in a row, which makes one entry. Answers whether it is a new one.
 */
export function noteOnce(
  call: Pick<Call, 'db' | 'user'>,
  place: Place,
  recordId: number,
  info: string,
): boolean {
  // Only the newest entry of the record is renewed, and only if person and text are the same. An
  // entry of 1000 met again at 1500 moves to 1500, so a further call at 2300 still renews it; one
  // at 2400 would make a new entry. Anything noted in between also starts a new one.
  const repeated = call.db.run(
    `update operation_records set created_at = ?1
     where id = (select max(id) from operation_records where record_id = ?2)
       and user_id = ?3 and info = ?4 and created_at > ?1 - 900`,
    now(),
    recordId,
    call.user.id,
    info,
  )
  // No changed row means there was nothing to renew.
  if (!repeated) noteOperation(call, place, recordId, info)
  return !repeated
}

export const operationRecordsFamily: Family = {
  tables: `
    create table if not exists operation_records (
      id integer primary key,
      record_id integer not null,
      company_id integer not null references companies on delete cascade,
      project_id integer not null default 0,
      user_id integer not null,
      info text not null,
      created_at integer not null
    );
    create index if not exists operations_of_record on operation_records (record_id);
    create index if not exists operations_of_company on operation_records (company_id);
    create trigger if not exists operation_records_of_dissolved_project after delete on projects begin
      delete from operation_records where company_id = old.company_id and project_id = old.id;
    end;
  `,
  operations: {
    // The kind that is sent along doesn't matter: no two records have the same id.
    getOperateRecord: (call) => {
      const recordId = call.params.id('unique') || refuse('请选择记录')
      placeOfRecord(call, recordId)
      // The left join keeps entries whose user is no longer stored; name and picture are then
      // empty texts.
      const page = paged<{ avatar: string; username: string; info: string; created_at: number }>(
        call.db,
        call.params,
        {
          columns: `coalesce(u.avatar, '') as avatar, coalesce(u.username, '') as username, o.info, o.created_at`,
          from: 'operation_records o left join users u on u.id = o.user_id where o.record_id = ?',
          order: 'o.id desc',
          values: [recordId],
        },
      )
      // Replaces the stored number by a readable time under another name.
      return {
        ...page,
        data: page.data.map(({ created_at, ...row }) => ({ ...row, createtime: showTime(created_at) })),
      }
    },
  },
}
