import type { User } from '../../core/family'
import { nextId } from '../../core/ids'
import { now } from '../../core/time'
import type { Sample } from '../../sample/sample'
import { nth } from '../../sample/writer'
import { noteOperation } from '../records/operationRecords'
import { addPhotos } from './album'
import { samplePhotos } from './samplePhotos'

const DAY = 24 * 3600

const albums: [title: string, content: string, photos: number, daysAgo: number][] = [
  ['3 号楼主体进度', '每周一、周四在南侧同一位置拍摄。', 9, 1],
  ['五层梁板钢筋隐蔽', '浇筑前逐跨留影，含梁柱节点与预埋管线。', 6, 2],
  ['塔吊月检', '基础、标准节螺栓、限位器、钢丝绳。', 4, 5],
  ['材料进场验收', '钢筋、砌块到场时的铭牌与外观。', 5, 8],
  ['临边防护整改前后', '', 2, 12],
]

/** Two weeks of photos in the first project department. */
export const sampleAlbums: Sample = async (service) => {
  const { db } = service
  const photos = await samplePhotos(service)
  const project = db.get<{ id: number; company_id: number }>(
    'select id, company_id from projects order by id',
  )
  if (!project) return
  const place = { company_id: project.company_id, project_id: project.id }
  const people = db.all<User>(
    `select u.id, u.username, u.mobile from project_members m join users u on u.id = m.user_id
     where m.project_id = ? order by m.id`,
    project.id,
  )
  db.transaction(() =>
    albums.forEach(([title, content, count, daysAgo], number) => {
      const user = nth(people, number)
      const id = nextId(db)
      const time = now() - daysAgo * DAY
      db.run(
        `insert into albums (id, company_id, project_id, title, content, created_by, updated_by, updated_at)
         values (?, ?, ?, ?, ?, ?, ?, ?)`,
        id,
        place.company_id,
        place.project_id,
        title,
        content,
        user.id,
        user.id,
        time,
      )
      addPhotos(
        db,
        id,
        photos.slice(0, count).map((_, place) => nth(photos, place + 2 * number)),
      )
      noteOperation({ db, user }, place, id, '新建了随手拍', time)
    }),
  )
}
