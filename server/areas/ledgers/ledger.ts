import type { ApplicationName } from '../../../src/service/applications'
import type { OfLedger } from '../../../src/service/types/ledger'
import { workspaceOf, type Place, type Workspace } from '../../core/access'
import type { Change } from '../../core/changes'
import type { Call } from '../../core/family'
import { refuse } from '../../core/reply'

/** Labour and machinery ledgers are one thing; they differ in their names only. */
export interface Kind {
  name: 'labour' | 'machinery'
  /** The application whose rights count. */
  application: ApplicationName
  /** The parameter that names the ledger of a type or of a usage record. */
  idParam: keyof OfLedger
  /** What a type is called. */
  typeName: string
}

export const labour: Kind = {
  name: 'labour',
  application: '用工台账',
  idParam: 'use_work_id',
  typeName: '工种',
}
export const machinery: Kind = {
  name: 'machinery',
  application: '机械台账',
  idParam: 'machinery_id',
  typeName: '机械设备',
}

export interface Ledger extends Place, Change {
  id: number
  title: string
  relate_man: string
  relate_phone: string
}

/** A ledger of the kind with the workspace to which it belongs, wherever the caller is at the moment. */
export function ledgerOf(call: Call, kind: Kind, id: number): { ledger: Ledger; at: Workspace } {
  const ledger =
    call.db.get<Ledger>(
      `select id, company_id, project_id, title, relate_man, relate_phone, updated_at, updated_by from ledgers
       where id = ? and kind = ?`,
      id,
      kind.name,
    ) ?? refuse('该台账不存在或已删除')
  return { ledger, at: workspaceOf(call, ledger.project_id, ledger.company_id) }
}

export const ledgerTables = `
  create table if not exists ledgers (
    id integer primary key,
    kind text not null check (kind in ('labour', 'machinery')),
    company_id integer not null references companies on delete cascade,
    project_id integer not null references projects on delete cascade,
    title text not null,
    relate_man text not null,
    relate_phone text not null default '',
    created_by integer not null,
    created_at integer not null default (unixepoch()),
    -- When its form was saved last, and by whom; 0 since its founding.
    updated_at integer not null default 0,
    updated_by integer not null default 0
  );
  create index if not exists ledgers_of_project on ledgers (project_id, kind);
  create index if not exists ledgers_of_company on ledgers (company_id);

  create table if not exists ledger_types (
    id integer primary key,
    ledger_id integer not null references ledgers on delete cascade,
    type_name text not null,
    remark text not null default '',
    work_day text not null default '',
    work_add text not null default '',
    status integer not null default 0,
    sort integer not null default 0
  );
  create index if not exists types_of_ledger on ledger_types (ledger_id);

  -- One day's use, made of lines.
  create table if not exists ledger_uses (
    id integer primary key,
    ledger_id integer not null references ledgers on delete cascade,
    use_time text not null,
    remark text not null default '',
    attachment text not null default '',
    created_by integer not null,
    created_at integer not null default (unixepoch()),
    updated_at integer not null default 0,
    updated_by integer not null default 0
  );
  create index if not exists uses_of_ledger on ledger_uses (ledger_id);

  create table if not exists ledger_lines (
    id integer primary key,
    use_time_id integer not null references ledger_uses on delete cascade,
    work_type_id integer not null references ledger_types on delete cascade,
    num text not null default '',
    work_day_num text not null default '',
    work_add_num text not null default '',
    has_other_price integer not null default 0,
    other_price text not null default '',
    -- What it costs at these rates, which its type had when it was priced. Without a price it isn't counted.
    price_count text not null default '',
    work_day text,
    work_add text,
    "desc" text not null default ''
  );
  create index if not exists lines_of_use on ledger_lines (use_time_id);
  create index if not exists lines_of_type on ledger_lines (work_type_id);
`

/** Lines l with their use u and their type t. */
export const LINES = `ledger_lines l join ledger_uses u on u.id = l.use_time_id join ledger_types t on t.id = l.work_type_id`

/** A line that was saved while its type had no price statistics waits until it is saved again. */
const IS_COUNTED = `(t.status = 1 and l.price_count <> '')`

export const SUM = `round(coalesce(sum(iif(${IS_COUNTED}, l.price_count, 0)), 0), 2)`

/** A line has the rates of its type unless it keeps its own. */
export const RATES = `coalesce(l.work_day, t.work_day) as work_day, coalesce(l.work_add, t.work_add) as work_add`
