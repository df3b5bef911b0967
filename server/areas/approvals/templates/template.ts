/*
 * Holds the table of templates and the lookups that other modules share. They go from a template
 * id to its company, and managedTemplate uses that company to check the caller before a change.
 */
import type { ApprovalTemplate } from '../../../../src/service/types/approvalTemplate'
import type { Database } from '../../../core/database'
import type { Call } from '../../../core/family'
import { refuse } from '../../../core/reply'
import { approvalPlaceOf, requireManager } from '../access'

/** Holds the templates without a group, also those of a group that was deleted. */
export const OTHERS = { id: 0, name: '其他' }

/**
 * group_id is a plain number without a foreign key, because 0 has no row in approval_groups.
 * Whoever deletes a group must therefore reset its templates.
 */
export const templateTable = `
  create table if not exists approval_templates (
    id integer primary key,
    company_id integer not null references companies on delete cascade,
    -- 0 without a group.
    group_id integer not null default 0,
    name text not null,
    image text not null,
    status integer not null default 1,
    sort integer not null default 0,
    -- The controls in JSON.
    label_list text not null
  );
  create index if not exists approval_templates_of_company on approval_templates (company_id);
`

/**
 * The form is still JSON text here; whoever needs the controls has to parse it.
 */
interface Row extends Omit<ApprovalTemplate, 'label_list'> {
  company_id: number
  label_list: string
}

/**
 * The left join keeps templates without a matching group, which then take the name of OTHERS. That
 * name fills the first placeholder and the id the last.
 */
export const templateWith = (db: Database, id: number): Row | undefined =>
  db.get<Row>(
    `select t.id, t.company_id, t.name, t.image, t.status, t.label_list, t.group_id as template_group_id,
       coalesce(g.name, ?) as template_group_name
     from approval_templates t left join approval_groups g on g.id = t.group_id where t.id = ?`,
    OTHERS.name,
    id,
  )

/** 0 when there is no such template. */
export const companyOfTemplate = (db: Database, id: number): number =>
  db.get<{ company_id: number }>('select company_id from approval_templates where id = ?', id)?.company_id ??
  0

/** A template that the caller may change. */
export function managedTemplate(call: Call, id: number): number {
  // The 0 for an unknown template is falsy and so leads to the refusal. The id is returned
  // unchanged, which lets callers use the check directly as an argument.
  const companyId = companyOfTemplate(call.db, id) || refuse('模板不存在或已删除')
  requireManager(approvalPlaceOf(call, companyId))
  return id
}
