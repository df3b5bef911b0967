import type { Database } from './database'
import type { Call, Handlers } from './family'

/** What decides on rights, by table: the user whose row it is has others after a change. */
const columns = {
  application_members: ['auth', 'project_auth', 'build_auth', 'is_admin'],
  company_members: ['role', 'auth', 'project_team_auth', 'visit_content'],
  project_members: ['role'],
  drive_members: ['level'],
}

const note = 'insert or ignore into changed_rights'

/** Notes on this connection whose rights change, whichever operation does it. */
export function watchRights(db: Database): void {
  db.exec(`
    create temp table changed_rights (user_id integer primary key);
    ${Object.entries(columns)
      .map(
        ([table, names]) => `
          create temp trigger ${table}_given after insert on main.${table} begin
            ${note} values (new.user_id);
          end;
          create temp trigger ${table}_changed after update of ${names.join()} on main.${table} begin
            ${note} values (new.user_id);
          end;
          create temp trigger ${table}_gone after delete on main.${table} begin
            ${note} values (old.user_id);
          end;`,
      )
      .join('')}
    create temp trigger application_paused after insert on main.paused_applications begin
      ${note} select user_id from main.company_members where company_id = new.company_id;
    end;
    create temp trigger application_resumed after delete on main.paused_applications begin
      ${note} select user_id from main.company_members where company_id = old.company_id;
    end;
  `)
}

/** After each call tells those whose rights it has changed, but for the caller, whose page knows. */
export function tellingRights(operations: Handlers<Call<string>>): Handlers<Call<string>> {
  return Object.fromEntries(
    Object.entries(operations).map(([name, handler]) => [
      name,
      (call: Call<string>) => {
        const result = handler(call)
        if (!(result instanceof Promise)) return tell(call, result)
        return result.then((waited: unknown) => tell(call, waited))
      },
    ]),
  )
}

function tell<Result>({ db, service, user }: Call<string>, result: Result): Result {
  const changed = db.all<{ user_id: number }>('delete from changed_rights returning user_id')
  const others = changed.map(({ user_id }) => user_id).filter((id) => id !== user.id)
  if (others.length) service.presence.tellRights(others)
  return result
}
