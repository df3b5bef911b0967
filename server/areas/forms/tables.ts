/*
 * Holds the SQL that creates the tables, indexes and triggers of form records, and the expression
 * that adds up an amount column. The columns of form_records come from the shared list in columns,
 * so the table and the code that fills it agree on their names. Deletion runs down from the top: a
 * deleted project takes its records along by trigger, and each record its contents and references
 * by cascade, which SQLite follows only while foreign keys are switched on.
 */
import { columns, unset, type amounts } from './columns'

/**
 * Every statement can run again on an existing database, but "if not exists" leaves a table as it
 * stands, so a column added to the list doesn't reach a table that is already there. A column
 * whose unset value is "0" becomes an integer with that default, one with "" a text. Without a
 * rowid, rows are stored in the order of the primary key, which keeps a book together; id needs
 * its own unique constraint for form_contents and form_cites to refer to it.
 */
export const formTables = `
  -- A book is the records of one form title in one project department (0: of the company). The rows of a book lie
  -- side by side and are short, so that lists sort, count and add up a book without reading its fields.
  create table if not exists form_records (
    company_id integer not null references companies on delete cascade,
    form_id integer not null,
    project_id integer not null,
    id integer not null unique,
    name text not null,
    created_by integer not null,
    updated_by integer not null,
    created_at integer not null,
    updated_at integer not null,
    -- Since when the record lies in the recycle bin.
    deleted_at integer,
    checked_by integer,
    checked_at integer,
    -- What an entry of 收支明细 was booked for by the service.
    sz_source text not null default '',
    ${columns.map((column) => `${column} ${unset(column) ? 'integer' : 'text'} not null default '${unset(column)}'`).join(',\n')},
    primary key (company_id, form_id, project_id, id)
  ) without rowid;
  create index if not exists latest_of_distinct on form_records
    (company_id, form_id, project_id, distinct_val, updated_at, id) where distinct_val <> '' and deleted_at is null;
  create index if not exists deleted_records on form_records (company_id, deleted_at) where deleted_at is not null;

  create table if not exists form_contents (
    record_id integer primary key references form_records (id) on delete cascade,
    -- The values of all fields in lower case.
    search_text text not null,
    -- The fields as JSON text.
    data_object text not null,
    -- Those of a large record as lists give them.
    listed text
  );

  -- Which record refers to which.
  create table if not exists form_cites (
    record_id integer not null references form_records (id) on delete cascade,
    cited_id integer not null,
    primary key (cited_id, record_id)
  ) without rowid;
  create index if not exists cites_of_record on form_cites (record_id);

  -- Texts entered before, which a form offers again.
  create table if not exists form_history (
    company_id integer not null references companies on delete cascade,
    project_id integer not null,
    form_id integer not null,
    history_key text not null,
    history_val text not null,
    primary key (company_id, project_id, form_id, history_key, history_val)
  );

  create trigger if not exists folder_of_deleted_record after delete on form_records begin
    delete from drive_items where root_id = old.id;
  end;

  create trigger if not exists forms_of_dissolved_project after delete on projects begin
    delete from form_records where company_id = old.company_id and project_id = old.id;
    delete from form_history where company_id = old.company_id and project_id = old.id;
  end;
`

/** How an amount column adds up: they hold numbers as texts, and pages show each of them to the cent. */
export const sumOf = (column: (typeof amounts)[number]) => `round(sum(round(${column}, 2)), 2)`
