/*
 * Holds what reading and writing notices share: the table, the shape of its rows, the lookup by id
 * and the rule for who may change one.
 */
import { workspaceOf, type Place } from '../../../core/access'
import type { Database } from '../../../core/database'
import type { Call } from '../../../core/family'
import { refuse } from '../../../core/reply'

/**
 * No foreign key guards created_by, so a notice can outlast its author's row; readers therefore
 * join users loosely and fall back to an empty name. The index on project_id and id fits the list
 * of one project sorted by id.
 */
export const noticeTables = `
    create table if not exists notices (
      id integer primary key,
      company_id integer not null references companies on delete cascade,
      project_id integer not null references projects on delete cascade,
      type integer not null check (type in (1, 2)),
      title text not null,
      content text not null,
      -- The addresses of pictures, joined by commas, and tagged files in JSON.
      images text not null default '',
      files text not null default '',
      created_by integer not null,
      created_at integer not null
    );
    create index if not exists notices_of_project on notices (project_id, id);
    create index if not exists notices_of_company on notices (company_id);
`

export interface Notice extends Place {
  id: number
  /** 1 通知, 2 公告 */
  type: number
  title: string
  content: string
  images: string
  files: string
  created_by: number
  created_at: number
}

export const typeName = (type: number) => (type === 1 ? '通知' : '公告')

export const findNotice = (db: Database, id: number) =>
  db.get<Notice>('select * from notices where id = ?', id)

/** Whoever has published it may change it, and whoever runs the place. */
export function requireChange(call: Call, { created_by, project_id, company_id }: Notice): void {
  // The place comes from the notice itself, so the roles weighed are those held where it was
  // published. A publisher passes with neither role; anybody else needs one that isn't 0.
  const at = workspaceOf(call, project_id, company_id)
  if (created_by !== call.user.id && !at.projectRole && !at.companyRole) refuse('只有发布人和管理员可以修改')
}
