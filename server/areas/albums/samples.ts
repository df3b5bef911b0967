/*
 * Fills the first sample site with albums from a small table, all in one transaction. The photos
 * are prepared beforehand, as that is asynchronous; without a site no album is stored.
 */
import { now } from '../../core/time'
import type { Sample } from '../../sample/sample'
import { sampleSites } from '../../sample/sites'
import { nth } from '../../sample/writer'
import { samplePhotos } from './samplePhotos'
import { storeAlbum } from './write'

const DAY = 24 * 3600

const albums: [title: string, content: string, photos: number, daysAgo: number][] = [
  ['3号楼主体进度', '每周一、周四在南侧同一位置拍摄。', 9, 1],
  ['五层梁板钢筋隐蔽', '浇筑前逐跨留影，含梁柱节点与预埋管线。', 6, 2],
  ['塔吊月检', '基础、标准节螺栓、限位器、钢丝绳。', 4, 5],
  ['材料进场验收', '钢筋、砌块到场时的铭牌与外观。', 5, 8],
  ['临边防护整改前后', '', 2, 12],
]

/** Two weeks of photos in the first project department. */
export const sampleAlbums: Sample = async (service) => {
  const { db } = service
  const photos = await samplePhotos(service)
  const [site] = sampleSites(db)
  if (!site) return
  db.transaction(() =>
    albums.forEach(([title, content, count, daysAgo], number) => {
      // slice only supplies the count. Each album starts two photos further on: the second shows
      // places 2 to 7, while the fourth asks for 6 to 10 of nine photos and leaves places past the
      // end to nth.
      const shown = photos.slice(0, count).map((_, place) => nth(photos, place + 2 * number))
      const user = nth(site.people, number)
      storeAlbum({ db, user }, site.place, { title, content }, shown, now() - daysAgo * DAY)
    }),
  )
}
