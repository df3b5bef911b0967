/**
 * Sets up the drive as one table of spaces, folders and files, with rights, pins and views that go
 * when their item or user goes. Since parent_id is no foreign key, deleting a folder row leaves
 * the rows below it. When a member leaves, a trigger first hands on the level 0 rows, then deletes
 * others; the reverse order would lose them. "Or replace" drops a row the heir already has on that
 * item. In a company without a role 1 member, level 0 rows are deleted too, while in a project
 * they stay with the leaver if nobody can take over.
 */
export const driveTables = `
  create table if not exists drive_items (
    id integer primary key,
    company_id integer not null references companies on delete cascade,
    project_id integer not null default 0,
    -- The folder that holds it; 0 for a space and for the folder of an application or a record. That has the record's id.
    parent_id integer not null default 0,
    -- The entry at the top of its path: its own id where it has none above it.
    root_id integer not null default 0,
    -- 0 shared space, 1 folder, 2 file
    type integer not null,
    name text not null,
    sort_name text not null default '',
    file_type text not null default '',
    catalog text not null default '',
    -- Of a folder that of all in it, but for what lies in the recycle bin: kept with each change, so that nobody adds up.
    bytes integer not null default 0,
    -- The application whose folder it is.
    menu_id integer not null default 0,
    -- Where in the app it was made, as the app says.
    module text not null default '',
    created_by integer not null,
    created_at integer not null default (unixepoch()),
    -- Since when it lies in the recycle bin, with all that is in it.
    deleted_at integer
  );
  create index if not exists drive_contents on drive_items (parent_id, type, id desc) where deleted_at is null;
  create index if not exists drive_names on drive_items (parent_id, name);
  create index if not exists drive_trees on drive_items (root_id);
  create index if not exists drive_places on drive_items (company_id, project_id);
  create index if not exists drive_roots on drive_items (company_id, project_id, type) where parent_id = 0;
  create index if not exists drive_bin on drive_items (company_id, project_id, deleted_at) where deleted_at is not null;
  create index if not exists drive_of_application on drive_items (menu_id, project_id) where menu_id > 0;

  -- Rights on a space, and those on a folder that differ from what holds above it. The levels of src/service/driveRights.ts.
  create table if not exists drive_members (
    item_id integer not null references drive_items on delete cascade,
    user_id integer not null references users on delete cascade,
    level integer not null,
    primary key (item_id, user_id)
  ) without rowid;
  create index if not exists drives_of_member on drive_members (user_id);

  -- The folders that a user has pinned, and the files that he has looked at.
  create table if not exists drive_pins (
    user_id integer not null references users on delete cascade,
    item_id integer not null references drive_items on delete cascade,
    primary key (user_id, item_id)
  ) without rowid;
  create index if not exists pins_of_item on drive_pins (item_id);
  create table if not exists drive_views (
    user_id integer not null references users on delete cascade,
    item_id integer not null references drive_items on delete cascade,
    viewed_at integer not null,
    primary key (user_id, item_id)
  ) without rowid;
  create index if not exists views_of_item on drive_views (item_id);

  create trigger if not exists drive_items_of_dissolved_project after delete on projects begin
    delete from drive_items where company_id = old.company_id and project_id = old.id;
  end;

  -- The spaces of somebody who leaves go on, in the hands of whoever runs the place.
  create trigger if not exists drive_of_left_company after delete on company_members begin
    update or replace drive_members set user_id =
      (select user_id from company_members where company_id = old.company_id and role = 1)
    where user_id = old.user_id and level = 0
      and (select company_id from drive_items where id = item_id) = old.company_id
      and exists (select 1 from company_members where company_id = old.company_id and role = 1);
    delete from drive_members where user_id = old.user_id
      and (select company_id from drive_items where id = item_id) = old.company_id;
  end;
  create trigger if not exists drive_of_left_project after delete on project_members begin
    update or replace drive_members set user_id = coalesce(
      (select user_id from project_members where project_id = old.project_id and role > 0 order by role, id limit 1),
      (select m.user_id from company_members m join drive_items d on d.company_id = m.company_id
       where d.id = item_id and m.role = 1),
      old.user_id)
    where user_id = old.user_id and level = 0
      and (select project_id from drive_items where id = item_id) = old.project_id;
    delete from drive_members where user_id = old.user_id and level > 0
      and (select project_id from drive_items where id = item_id) = old.project_id;
  end;
`
