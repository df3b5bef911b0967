/** What every family builds on: people, companies, project departments and who belongs to them. Times are Unix seconds. */
export const coreTables = `
  create table if not exists users (
    id integer primary key,
    -- Null until a WeChat account is completed, and again once an account is cancelled.
    mobile text unique,
    username text not null default '',
    -- Empty for somebody who was added by phone number and hasn't registered yet.
    password text not null default '',
    avatar text not null default '',
    email text not null default '',
    province text not null default '',
    city text not null default '',
    -- The bound WeChat account.
    wx_id text unique,
    nickname text not null default '',
    headimgurl text not null default '',
    -- Where the next sign-in returns to. The app trusts it, so the triggers below keep it true.
    record_cid integer not null default 0,
    record_pid integer not null default -1,
    created_at integer not null default (unixepoch())
  );

  create table if not exists sessions (
    id integer primary key,
    user_id integer not null references users on delete cascade,
    token_hash text not null unique,
    client text not null default 'app' check (client in ('app', 'pc')),
    equipment text not null default '',
    type text not null default '',
    device_hash text not null default '',
    created_at integer not null default (unixepoch()),
    -- When the user has last confirmed the own password here.
    confirmed_at integer not null default 0,
    -- When it was last in use, to a few minutes.
    active_at integer not null default 0,
    ended_at integer,
    -- What its user is told about that at his next call.
    end_reason text not null default ''
  );
  create index if not exists sessions_of_user on sessions (user_id);

  create table if not exists companies (
    id integer primary key,
    company_code text not null unique,
    name text not null,
    short_name text not null default '',
    logo_image text not null default '',
    tax_no text not null default '',
    registered_address text not null default '',
    mobile text not null default '',
    bank_branch_name text not null default '',
    bank_card_no text not null default '',
    created_at integer not null default (unixepoch())
  );

  create table if not exists company_members (
    id integer primary key,
    company_id integer not null references companies on delete cascade,
    user_id integer not null references users on delete cascade,
    -- 0 member, 1 super administrator, 2 administrator
    role integer not null default 0,
    job text not null default '',
    -- How far the member sees into the address book, the project teams and the boards: 0 details, 1 names, 2 nothing.
    auth integer not null default 0,
    project_team_auth integer not null default 0,
    board_auth integer not null default 0,
    -- What the member sees on the boards, as JSON text; empty for all of it.
    visit_content text not null default '',
    created_at integer not null default (unixepoch()),
    unique (company_id, user_id)
  );
  create index if not exists companies_of_user on company_members (user_id);
  create unique index if not exists one_company_super_admin on company_members (company_id) where role = 1;

  create table if not exists departments (
    id integer primary key,
    company_id integer not null references companies on delete cascade,
    name text not null,
    unique (company_id, name)
  );

  create table if not exists department_members (
    department_id integer not null references departments on delete cascade,
    member_id integer not null references company_members on delete cascade,
    primary key (department_id, member_id)
  ) without rowid;
  create index if not exists departments_of_member on department_members (member_id);

  create table if not exists projects (
    id integer primary key,
    company_id integer not null references companies on delete cascade,
    -- The department's own name, and that of the works it builds.
    project_name text not null,
    project_department_name text not null default '',
    logo text not null default '',
    created_at integer not null default (unixepoch())
  );
  create index if not exists projects_of_company on projects (company_id);

  create table if not exists project_members (
    id integer primary key,
    project_id integer not null references projects on delete cascade,
    user_id integer not null references users on delete cascade,
    role integer not null default 0,
    job text not null default '',
    created_at integer not null default (unixepoch()),
    unique (project_id, user_id)
  );
  create index if not exists projects_of_user on project_members (user_id);
  create unique index if not exists one_project_super_admin on project_members (project_id) where role = 1;

  -- The applications of a company (side 'company') and of its project departments (side 'project').
  create table if not exists applications (
    id integer primary key,
    -- 0: offered to every company, or to every project department of the company.
    company_id integer not null default 0,
    project_id integer not null default 0,
    side text not null check (side in ('company', 'project')),
    -- The heading under which it is listed.
    group_id integer not null default 0,
    title text not null,
    icon text not null default '',
    menu_type text not null default '',
    dish_id integer not null default 0,
    sort integer not null default 0
  );
  create index if not exists applications_by_title on applications (title);

  -- Nobody works in a paused application until it is switched on again.
  create table if not exists paused_applications (
    application_id integer not null references applications on delete cascade,
    company_id integer not null references companies on delete cascade,
    project_id integer not null default 0,
    primary key (company_id, project_id, application_id)
  ) without rowid;

  -- What a member may do in an application: code lists such as 0,1,2; in one that is a drive folder a level from 1 to 3.
  create table if not exists application_members (
    application_id integer not null references applications on delete cascade,
    company_id integer not null references companies on delete cascade,
    project_id integer not null default 0,
    user_id integer not null references users on delete cascade,
    auth text not null default '',
    project_auth text not null default '',
    build_auth integer not null default 0,
    is_admin integer not null default 0,
    primary key (company_id, project_id, user_id, application_id)
  ) without rowid;
  create index if not exists applications_of_member on application_members (user_id, project_id);

  -- Whoever has belonged to a company keeps his name there, in what he has done and where others have chosen him.
  create table if not exists former_members (
    company_id integer not null references companies on delete cascade,
    user_id integer not null references users on delete cascade,
    primary key (company_id, user_id)
  ) without rowid;

  create trigger if not exists company_left after delete on company_members begin
    insert or ignore into former_members (company_id, user_id)
      select old.company_id, old.user_id where exists (select 1 from companies where id = old.company_id)
        and exists (select 1 from users where id = old.user_id);
    delete from project_members where user_id = old.user_id
      and project_id in (select id from projects where company_id = old.company_id);
    delete from application_members where user_id = old.user_id and company_id = old.company_id;
    update users set
      record_cid = coalesce((select company_id from company_members where user_id = old.user_id order by id limit 1), 0),
      record_pid = iif(exists (select 1 from company_members where user_id = old.user_id), 0, -1)
    where id = old.user_id and record_cid = old.company_id;
  end;

  -- A super administrator can be at work in a department without being its member.
  create trigger if not exists company_handed_over after update of role on company_members
  when old.role = 1 and new.role <> 1 begin
    update users set record_pid = 0
    where id = old.user_id and record_cid = old.company_id and not exists
      (select 1 from project_members where project_id = record_pid and user_id = old.user_id);
  end;

  create trigger if not exists project_left after delete on project_members begin
    delete from application_members where user_id = old.user_id and project_id = old.project_id;
    update users set record_pid = 0 where id = old.user_id and record_pid = old.project_id;
  end;

  create trigger if not exists project_dissolved after delete on projects begin
    update users set record_pid = 0 where record_pid = old.id;
  end;

  create trigger if not exists applications_of_dissolved_project after delete on projects begin
    delete from applications where project_id = old.id;
    delete from paused_applications where project_id = old.id;
  end;
`
