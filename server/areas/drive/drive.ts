/*
 * Stores the entries of the drive and answers how much a folder holds. The size is summed up anew
 * from the files below the folder at each request. Access hangs on the record to which the folder
 * belongs, found by climbing from folder to folder.
 */
import { placeOfRecord, workspaceOf } from '../../core/access'
import type { Database } from '../../core/database'
import type { Family } from '../../core/family'

/** The size in KB of all files in a folder and the folders below it. */
export function folderSize(db: Database, companyId: number, folderId: number): number {
  // Entries at the top have parent_id 0, so going on with 0 would add up everything in the
  // company.
  if (!folderId) return 0
  const { size } = db.get<{ size: number | null }>(
    `with recursive inside (id) as (
       select id from drive_items where parent_id = ? and company_id = ?
       union select d.id from drive_items d join inside i on d.parent_id = i.id
     )
     select sum(size) as size from drive_items where id in inside`,
    folderId,
    companyId,
  )!
  // The sum over no rows is null, as for an empty folder.
  return size ?? 0
}

/** The record whose folder holds this one. */
function ownerOf(db: Database, folderId: number): number {
  const parent = db.get<{ parent_id: number }>('select parent_id from drive_items where id = ?', folderId)
  // Climbs until an id has no entry of its own, which is then the record's: from folder 9 in
  // folder 7 of record 5 it returns 5. A folder at the top ends at 0.
  return parent ? ownerOf(db, parent.parent_id) : folderId
}

export const driveFamily: Family = {
  tables: `
    create table if not exists drive_items (
      id integer primary key,
      company_id integer not null references companies on delete cascade,
      project_id integer not null default 0,
      -- The folder that holds it: also the one of an application or of a record, which has the record's id.
      parent_id integer not null default 0,
      -- 0 shared space, 1 folder, 2 file
      type integer not null,
      name text not null,
      file_type text not null default '',
      catalog text not null default '',
      -- In KB.
      size real not null default 0,
      created_by integer not null,
      created_at integer not null default (unixepoch())
    );
    create index if not exists drive_items_of_folder on drive_items (parent_id);
    create index if not exists drive_items_of_company on drive_items (company_id);
    create trigger if not exists drive_items_of_dissolved_project after delete on projects begin
      delete from drive_items where company_id = old.company_id and project_id = old.id;
    end;
  `,
  operations: {
    dish_list: (call) => {
      const { companyId } = workspaceOf(call)
      const folder = call.params.id('parent_id')
      const size_count = folderSize(call.db, companyId, folder)
      // A size of 0 is answered without asking for the record.
      if (size_count) placeOfRecord(call, ownerOf(call.db, folder))
      return { info: { size_count } }
    },
  },
}
