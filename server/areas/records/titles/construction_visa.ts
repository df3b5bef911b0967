/*
 * Defines the form for extending the schedule and its sample rows. Several fields are given fixed
 * ids, while 签证天数 and the others are declared by label. The sample derives its dates and day
 * counts from one start and one length, so they agree with each other.
 */
import { places } from '../../../sample/places'
import { day, nth, whole } from '../../../sample/writer'
import { area, attachments, date, must, number, text } from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'

const delays = [
  '连续暴雨停工',
  '高考期间夜间禁止施工',
  '设计变更等待图纸',
  '台风停工',
  '甲供材料延迟进场',
  '停电',
]

export const scheduleVisas = template(
  24,
  '工期签证',
  [
    text('主题', { ...must, id: '1710815859517' }),
    date('开始日期', { ...must, id: '1710815931978' }),
    date('结束日期', { ...must, id: '1710815942939' }),
    number('签证天数', { unit: '日历天' }),
    number('批复天数', { id: '1710815951363', unit: '日历天' }),
    area('备注', { id: '1710815989553' }),
    attachments({ id: '1710815999370' }),
  ],
  {
    sample(writer) {
      for (let number = 0; number < 22; number++) {
        const start = 75 + number * 11
        const length = 2 + (number % 6)
        // The end date is inclusive: row 4 starts on day 119 with length 6 and ends on day 124.
        // Its value carries the day count along with the date.
        const values = {
          主题: `${nth(delays, number)}（${nth(places, number)}）`,
          开始日期: day(start),
          结束日期: whole({ value: day(start + length - 1), visaDateNum: length }),
          签证天数: String(length),
          批复天数: number < 15 ? String(Math.max(1, length - 1)) : '',
          备注: '工期顺延，不另计管理费。',
        }
        // Recorded the day after the delay ends, with the length repeated in cost_num as a number.
        writer.add('工期签证', day(start + length), values, { cost_num: length })
      }
    },
  },
)
