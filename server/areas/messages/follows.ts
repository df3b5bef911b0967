import { placeOfRecord } from '../../core/access'
import type { Database } from '../../core/database'
import type { Family } from '../../core/family'
import { nextId } from '../../core/ids'
import { done, refuse } from '../../core/reply'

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
      if (db.run('delete from follows where user_id = ? and elevancy_id = ?', user.id, recordId)) {
        return done('已取消关注')
      }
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
  },
}
