/*
 * Holds the tables of inquiries and their quotes, and the steps that reading and writing share:
 * load a row or refuse, find where it lies, check the right, note the deed. A quote stores no
 * company or project, so the way to its rights leads from the quote through object_id to the
 * inquiry and from there to the workspace.
 */
import { workspaceOf, type Place, type Workspace } from '../../../core/access'
import type { Change } from '../../../core/changes'
import type { Database } from '../../../core/database'
import type { Call } from '../../../core/family'
import { refuse } from '../../../core/reply'
import { requireRight } from '../../../core/rights'
import { tellDeed } from '../../messages/tell'
import { noteOperation } from '../../../core/operationRecords'

/**
 * The same text names the right that is checked, the kind of thing in messages and the object in
 * the texts of operations.
 */
export const APPLICATION = '询价比价'

/**
 * Price is text so that it keeps the digits as typed, such as 99.50, and has to be cast wherever
 * it is compared. A supplier_id has no foreign key because 0 is a valid value. The time in
 * recommended_at serves as flag and as order at once.
 */
export const inquiryTables = `
  create table if not exists inquiries (
    id integer primary key,
    company_id integer not null references companies on delete cascade,
    project_id integer not null references projects on delete cascade,
    -- 1 material, 2 specialist work, 3 labour, 4 other
    type integer not null,
    content text not null,
    "desc" text not null default '',
    attachment text not null default '',
    form_object text not null default '',
    form_ids text not null default '',
    created_by integer not null default 0,
    updated_by integer not null,
    updated_at integer not null default (unixepoch())
  );
  create index if not exists inquiries_of_project on inquiries (project_id);
  create index if not exists inquiries_of_company on inquiries (company_id);

  create table if not exists inquiry_quotes (
    id integer primary key,
    object_id integer not null references inquiries on delete cascade,
    -- 0 for a name that was typed in.
    supplier_id integer not null,
    supplier_title text not null,
    price text not null,
    unit text not null,
    additional text not null default '',
    log_attachment text not null default '',
    -- 0 while it isn't recommended.
    recommended_at integer not null default 0,
    updated_by integer not null,
    updated_at integer not null
  );
  create index if not exists quotes_of_inquiry on inquiry_quotes (object_id);
`

/**
 * Place brings the company and project that rights are checked in, Change the time and person of
 * the last change.
 */
interface StoredInquiry extends Place, Change {
  id: number
  type: number
  content: string
  desc: string
  attachment: string
  form_object: string
  form_ids: string
  created_by: number
}

/**
 * Gives undefined for an unknown id, which suits callers that may hold the id 0 of an inquiry not
 * saved yet.
 */
export const findInquiry = (db: Database, id: number) =>
  db.get<StoredInquiry>('select * from inquiries where id = ?', id)

export const existingInquiry = (db: Database, id: number): StoredInquiry =>
  findInquiry(db, id) ?? refuse('该询价比价不存在或已删除')

/**
 * Reads just what the callers need to reach the inquiry, detect an outdated change, compare the
 * supplier and name it in a message.
 */
export const existingQuote = (db: Database, id: number) =>
  db.get<Change & { object_id: number; supplier_id: number; supplier_title: string }>(
    'select object_id, supplier_id, supplier_title, updated_at, updated_by from inquiry_quotes where id = ?',
    id,
  ) ?? refuse('该询价记录不存在或已删除')

/** The inquiry of a quote. */
export const inquiryOfQuote = (db: Database, quoteId: number): StoredInquiry =>
  existingInquiry(db, existingQuote(db, quoteId).object_id)

/** Where an inquiry lies, wherever the caller is at the moment. */
export const workspaceOfInquiry = (call: Call, { project_id, company_id }: Place): Workspace =>
  workspaceOf(call, project_id, company_id)

/**
 * Quotes have no rights of their own: adding one needs the right to add inquiries, and
 * recommending one the right to correct them.
 */
export const requireDeed = (call: Call, inquiry: Place, deed: 'add' | 'correct' | 'delete'): void =>
  requireRight(call, workspaceOfInquiry(call, inquiry), APPLICATION, deed)

/** Keeps what the caller has done, and tells whoever made the inquiry. */
export function noteDeed(
  { db, user }: Pick<Call, 'db' | 'user'>,
  { id, company_id, project_id, content: name, created_by }: StoredInquiry,
  deed: string,
): void {
  // The place is that of the inquiry, so the note is kept there even if the caller works in
  // another project at the moment.
  const place = { company_id, project_id }
  noteOperation({ db, user }, place, id, deed)
  tellDeed({ db, user }, { kind: APPLICATION, id, place, name }, deed, [created_by])
}
