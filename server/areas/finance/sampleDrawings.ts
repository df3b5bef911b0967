/*
 * Puts eight picture entries into the project's top drive folder for 修订竣工图 and returns them with
 * their new ids, ready to be attached to a record. The folder, the first project member and a
 * picture among the writer's files are looked up first and must exist, since the entries need all
 * three.
 */
import type { DriveItem } from '../../../src/service/types/drive'
import { day, nth, seconds, type RecordWriter } from '../../sample/writer'
import { addEntry, FILE } from '../drive/entries'

const names = [
  '1号楼标准层平面图',
  '2号楼标准层平面图',
  '3号楼标准层平面图',
  '地下室平面图',
  '给排水系统图',
  '配电干线图',
  '屋面排水平面图',
  '门窗大样图',
]

type Drawing = Pick<DriveItem, 'id' | 'name' | 'type' | 'file_type' | 'catalog' | 'size' | 'user_name'>

/** Fills the project department's folder of as-built drawings, and says what lies in it. */
export function drawingLibrary(writer: RecordWriter): { id: number; drawings: Drawing[] } {
  const { db, companyId, projectId, files } = writer
  const { id } = db.get<{ id: number }>(
    `select d.id from drive_items d join applications a on a.id = d.menu_id
     where d.project_id = ? and d.parent_id = 0 and a.title = '修订竣工图'`,
    projectId,
  )!
  const user = db.get<{ id: number; username: string; mobile: string }>(
    'select u.* from project_members m join users u on u.id = m.user_id where m.project_id = ? order by m.id',
    projectId,
  )!
  const picture = files.find(({ fileType }) => fileType === 'img')!
  const drawings = names.map((title, number): Drawing => {
    // Counted in units of 1024 bytes: the drawing returned says 4_210, while its entry gets 4_210
    // * 1024 = 4_311_040 bytes.
    const size = nth([4_210, 5_360, 3_870, 6_940], number)
    const drawing = { name: `${title}.png`, type: FILE, file_type: 'img', catalog: picture.catalog } as const
    // Parent and root are the same id because the entries lie directly in a folder whose own
    // parent_id is 0.
    const place = { parent_id: id, root_id: id, bytes: size * 1024, created_at: seconds(day(40 + number)) }
    const entry = addEntry({ db, user }, { companyId, projectId }, { ...drawing, ...place })
    return { ...drawing, id: entry, size, user_name: user.username }
  })
  return { id, drawings }
}
