/*
 * Fills the drive with the sample spaces, their members and files, then the folders of
 * applications, and at last throws some entries away. `fill` walks a tree of content and stores
 * each entry below its folder. The clock and the turn of the makers are shared by all its calls,
 * so times keep rising and makers alternate across folders.
 */
import { ADMINISTERS, DOWNLOADS, EDITS, OWNS } from '../../../../src/service/driveRights'
import type { Database } from '../../../core/database'
import { now } from '../../../core/time'
import { sampleFiles } from '../../../sample/files'
import type { Sample } from '../../../sample/sample'
import { throwAway } from '../bin'
import { completeBookFolders } from '../books'
import { addEntry, FILE, FOLDER, SPACE, type Entry } from '../entries'
import { applicationFiles, deleted, spaces, type Content } from './contents'

const HOUR = 3600

/** Shared spaces of the company and its sites, with folders, files and people of each right. */
export const sampleDrive: Sample = async (service) => {
  const { db } = service
  // Must come first: the folders of applications are not made below, but looked up by name.
  completeBookFolders(db)
  const files = new Map((await sampleFiles(service)).map((file) => [file.fileType, file.catalog]))
  const companyId = db.get<{ id: number }>('select id from companies order by id')!.id
  const projects = db.all<{ id: number }>('select id from projects order by id').map(({ id }) => id)
  const people = new Map(
    db
      .all<{ id: number; username: string }>('select id, username from users')
      .map(({ id, username }) => [username, id]),
  )
  const by = (username: string) => ({ db, user: { id: people.get(username)!, username, mobile: '' } })
  // Starts 60 days back, which is 86,400 minutes. Each entry moves on by 433 minutes, so 199
  // entries fit before the present.
  let time = now() - 60 * 24 * HOUR
  let made = 0

  /** Its people have added to it in turn. */
  function fill(folder: Pick<Entry, 'id' | 'root_id' | 'project_id'>, makers: string[], content: Content) {
    const { id: parent_id, root_id, project_id: projectId } = folder
    for (const [name, value] of Object.entries(content)) {
      time += 7 * HOUR + 13 * 60
      const call = by(makers[made++ % makers.length]!)
      const place = { name, parent_id, root_id, created_at: time }
      if (typeof value === 'object') {
        const id = addEntry(call, { companyId, projectId }, { ...place, type: FOLDER })
        // Only the id changes on the way down; `root_id` and `project_id` stay those of the tree.
        fill({ ...folder, id }, makers, value)
      } else {
        const file_type = name.endsWith('.png') ? 'img' : 'txt'
        const stored = { file_type, catalog: files.get(file_type), bytes: value * 1024 }
        addEntry(call, { companyId, projectId }, { ...place, ...stored, type: FILE })
      }
    }
  }

  for (const { name, project, owner, admins = [], editors, readers, content } of spaces) {
    const project_id = project === undefined ? 0 : projects[project]!
    const place = { companyId, projectId: project_id }
    const id = addEntry(by(owner), place, { type: SPACE, name, created_at: time })
    const groups: [number, string[]][] = [
      [OWNS, [owner]],
      [ADMINISTERS, admins],
      [EDITS, editors],
      [DOWNLOADS, readers],
    ]
    for (const [level, members] of groups) {
      for (const member of members) {
        // Values go by position: entry, user, level.
        db.run('insert into drive_members values (?, ?, ?)', id, people.get(member), level)
      }
    }
    fill({ id, root_id: id, project_id }, [owner, ...editors], content)
  }

  for (const [name, content] of Object.entries(applicationFiles)) {
    fill(entryOf(db, name), ['林晓燕', '孙丽'], content)
  }
  // Comes last, since the entries to throw away must have been stored by the loops above.
  for (const name of deleted) throwAway(db, entryOf(db, name))
}

/**
 * Where a name occurs twice, the lowest id wins. The name has to exist, as callers use the row
 * unchecked.
 */
const entryOf = (db: Database, name: string) =>
  db.get<Entry>('select * from drive_items where name = ? order by id', name)!
