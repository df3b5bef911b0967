/*
 * Defines the tables for reports and their receivers, and the access check for a single report.
 * findReport loads the row, hands the report's company to companyOf, and then lets through the
 * author or someone listed in report_receivers. reportWith adds a refusal for an id without a row,
 * so code that needs a report can use the result directly.
 */
import { companyOf, type Place } from '../../core/access'
import type { Call } from '../../core/family'
import { forbid, refuse } from '../../core/reply'

/**
 * The primary key of report_receivers begins with user_id, so finding the receivers of one report
 * needs the separate index receivers_of_report. The key also keeps a person from being listed
 * twice for the same report.
 */
export const reportTables = `
  create table if not exists reports (
    id integer primary key,
    company_id integer not null references companies on delete cascade,
    project_id integer not null references projects on delete cascade,
    user_id integer not null,
    title text not null,
    content text not null,
    attachment text not null,
    created_at integer not null
  );
  create index if not exists reports_of_author on reports (user_id);
  create index if not exists reports_of_project on reports (project_id);
  create index if not exists reports_of_company on reports (company_id);

  -- In the order in which the author chose them.
  create table if not exists report_receivers (
    user_id integer not null references users on delete cascade,
    report_id integer not null references reports on delete cascade,
    is_read integer not null default 0,
    primary key (user_id, report_id)
  );
  create index if not exists receivers_of_report on report_receivers (report_id);
`

interface StoredReport extends Place {
  id: number
  user_id: number
  title: string
  content: string
  attachment: string
  created_at: number
}

/** A report wherever the caller is at the moment: for its author and its receivers. */
export function findReport(call: Call, id: number): StoredReport | undefined {
  const { db, user } = call
  const report = db.get<StoredReport>('select * from reports where id = ?', id)
  if (!report) return
  // The company comes from the stored row, not from the call's parameters.
  companyOf(call, report.company_id)
  const isReceiver = db.get('select 1 from report_receivers where report_id = ? and user_id = ?', id, user.id)
  if (report.user_id !== user.id && !isReceiver) forbid('只有汇报人和接收人可以查看')
  return report
}

export const reportWith = (call: Call, id: number): StoredReport =>
  findReport(call, id) ?? refuse('该汇报不存在或已删除')
