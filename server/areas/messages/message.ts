/**
 * Describes a stored message and sets up the tables behind every inbox. Code elsewhere just
 * inserts messages and flips `is_read`; the triggers carry both over to `message_counts`, one row
 * per user, company, project and kind. An unread message adds 1 there, and reading it takes 1
 * away. Numbers shown to users come from those rows, so a write that bypasses the triggers would
 * leave them wrong.
 */
export interface StoredMessage {
  /**
   * Ids have to rise with arrival: the insert trigger takes each new one as `latest` without
   * comparing, and marking as read up to `last_id` relies on the same order.
   */
  id: number
  kind: number
  title: string
  /**
   * No foreign key, so a message can outlast its record. It is also how all messages about a
   * record are found when they are settled.
   */
  record_id: number
  name: string
  text: string
  /**
   * The triggers calculate with it, so it must be 0 or 1: going from 0 to 1 changes `unread` by 0
   * - 1. Setting 1 again changes nothing, since the trigger skips equal values.
   */
  is_read: 0 | 1
  created_at: number
}

/** Counts are kept beside the messages, so that nobody's inbox has to be read to show them. */
export const messageTables = `
  create table if not exists messages (
    id integer primary key,
    user_id integer not null references users on delete cascade,
    company_id integer not null references companies on delete cascade,
    -- 0 for what comes from the company itself.
    project_id integer not null default 0,
    kind integer not null,
    -- The kind of the record, as its page in the app is named.
    title text not null,
    record_id integer not null,
    name text not null,
    text text not null,
    is_read integer not null default 0,
    created_at integer not null
  );
  create index if not exists messages_of_kind on messages (user_id, company_id, project_id, kind, id);
  create index if not exists unread_messages on messages (user_id, company_id, project_id, kind) where not is_read;
  create index if not exists messages_of_record on messages (record_id, user_id);
  create index if not exists messages_of_company on messages (company_id);

  create table if not exists message_counts (
    user_id integer not null references users on delete cascade,
    company_id integer not null references companies on delete cascade,
    project_id integer not null,
    kind integer not null,
    unread integer not null,
    -- The newest message.
    latest integer not null,
    primary key (user_id, company_id, project_id, kind)
  ) without rowid;
  create index if not exists message_counts_of_company on message_counts (company_id);

  create trigger if not exists message_arrived after insert on messages begin
    insert into message_counts (user_id, company_id, project_id, kind, unread, latest)
    values (new.user_id, new.company_id, new.project_id, new.kind, 1 - new.is_read, new.id)
    on conflict do update set unread = unread + excluded.unread, latest = excluded.latest;
  end;
  create trigger if not exists message_read after update of is_read on messages when old.is_read <> new.is_read begin
    update message_counts set unread = unread + old.is_read - new.is_read
    where user_id = new.user_id and company_id = new.company_id and project_id = new.project_id and kind = new.kind;
  end;
  create trigger if not exists messages_of_dissolved_project after delete on projects begin
    delete from messages where company_id = old.company_id and project_id = old.id;
    delete from message_counts where company_id = old.company_id and project_id = old.id;
  end;

  -- The sources whose messages come without a number.
  create table if not exists quiet_sources (
    user_id integer not null references users on delete cascade,
    company_id integer not null references companies on delete cascade,
    project_id integer not null,
    primary key (user_id, company_id, project_id)
  ) without rowid;
`
