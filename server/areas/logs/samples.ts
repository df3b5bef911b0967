/*
 * Writes sample logs for the first project department, over the last 25 days and today. For each
 * day and person a number is derived that picks place, text, hour and attachment, so the choice is
 * the same for the same day offset. The logs go through `storeLog`, like those that people write.
 */
import { dawnOf, dayOf, now } from '../../core/time'
import { sampleFiles } from '../../sample/files'
import { places } from '../../sample/places'
import type { Sample } from '../../sample/sample'
import { sampleSites } from '../../sample/sites'
import { nth } from '../../sample/writer'
import { storeLog } from './write'

const HOUR = 3600
const DAY = 24 * HOUR
const DAYS = 25

const works = [
  '浇筑五层梁板混凝土86m³，坍落度抽检3次均合格，17:20收面完成。\n夜间安排2人覆膜养护。',
  '钢筋绑扎完成约七成，监理下午抽查，锚固长度有两处不足，当场整改。',
  '砌体样板验收通过，明天起全面展开。砂浆试块已留置一组。',
  '上午小雨停工两小时，下午恢复外架搭设，连墙件按两步三跨设置。',
  '到场HRB400钢筋32吨，炉批号与质保书核对无误，已取样送检。',
  '塔吊月检：更换一处钢丝绳，限位器试验正常。检查记录已交安全员。',
  '与水电班组核对预埋套管位置，图纸与现场差 5cm，已发联系单。',
]

/** What the people of the first project department have noted on the last working days. */
export const sampleLogs: Sample = async (service) => {
  const { db } = service
  // Awaited before the transaction, whose callback runs without waiting for anything.
  const files = JSON.stringify(await sampleFiles(service))
  const [site] = sampleSites(db)
  if (!site) return
  const today = dawnOf(dayOf(now()))!
  // The last full minute that is over: at 10:00:30 this is 09:59:00.
  const lastMinute = Math.floor(now() / 60) * 60 - 60

  db.transaction(() => {
    for (let day = DAYS; day >= 0; day--) {
      // Sundays are free.
      if (new Date((today - day * DAY + DAY / 2) * 1000).getUTCDay() === 0) continue
      site.people.slice(0, 4).forEach((user, index) => {
        // Of the four people, the first and third write on even days and the second and fourth on
        // odd ones.
        if ((day + index) % 2) return
        const number = day + index * 3
        // Day 1 and index 1 give number 4, thus 17:04. The limit keeps the logs of today from
        // lying in the future.
        const time = Math.min(today - day * DAY + (16 + (number % 3)) * HOUR + number * 60, lastMinute)
        const content = `${nth(places, number)}：${nth(works, number)}`
        storeLog({ db, user }, site.place, { time, content, attachment: number % 4 ? '[]' : files }, time)
      })
    }
  })
}
