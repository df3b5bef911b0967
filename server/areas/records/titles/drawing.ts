/*
 * Defines the form 图纸自会审 for reviews of drawings and fills it with 22 samples. Every sample hands
 * over its date twice, as the field 时间 and as seconds in ext3.
 */
import { about } from '../../../sample/places'
import { day, nth, seconds } from '../../../sample/writer'
import { area, attachments, date, must, person, radio, text } from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'

const drawings = [
  '建筑施工图',
  '结构施工图',
  '给排水施工图',
  '电气施工图',
  '暖通施工图',
  '景观施工图',
  '幕墙深化图',
]

export const drawingReviews = template(
  21,
  '图纸自会审',
  [
    radio('图纸自审', ['图纸自审', '图纸会审'], must),
    text('主题', must),
    date('时间'),
    person('参加人员'),
    area('备注'),
    attachments(),
  ],
  {
    sample(writer) {
      for (let number = 0; number < 22; number++) {
        const date = day(25 + number * 10)
        // The remainder is 0 for 0, 3, 6 and so on, so every third sample is a 图纸会审, starting with
        // the first.
        const values = {
          图纸自审: number % 3 ? '图纸自审' : '图纸会审',
          主题: about(drawings, number),
          时间: date,
          参加人员: nth(['周志强,孙丽,马超群', '周志强,许敏', '孙丽,何俊杰'], number),
          备注: '共提出问题12条，已逐条答复。',
        }
        writer.add('图纸自会审', date, values, { ext3: seconds(date) })
      }
    },
  },
)
