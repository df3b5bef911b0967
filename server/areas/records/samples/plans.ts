/*
 * Generates sample schedule visas, construction plans and drawing reviews, one of each per row.
 * The visa has its own calendar built from a start and a length, while plan and review share one
 * date.
 */
import { about, places } from '../../../sample/places'
import { day, nth, seconds, whole, type RecordWriter } from '../../../sample/writer'

const delays = [
  '连续暴雨停工',
  '高考期间夜间禁止施工',
  '设计变更等待图纸',
  '台风停工',
  '甲供材料延迟进场',
  '停电',
]
const plans = [
  '深基坑专项施工方案',
  '塔吊安拆方案',
  '高支模方案',
  '外脚手架方案',
  '临时用电组织设计',
  '雨季施工方案',
]
const drawings = [
  '建筑施工图',
  '结构施工图',
  '给排水施工图',
  '电气施工图',
  '暖通施工图',
  '景观施工图',
  '幕墙深化图',
]

export function addPlans(writer: RecordWriter): void {
  for (let number = 0; number < 22; number++) {
    const start = 75 + number * 11
    const length = 2 + (number % 6)
    // The last day counts as part of the delay, hence the minus one. Row 5 starts on day 130 with
    // length 7, ends on day 136 and is recorded on day 137.
    const end = whole({ value: day(start + length - 1), visaDateNum: length })
    const values = {
      主题: `${nth(delays, number)}（${nth(places, number)}）`,
      开始日期: day(start),
      结束日期: end,
      签证天数: String(length),
      批复天数: number < 15 ? String(Math.max(1, length - 1)) : '',
      备注: '工期顺延，不另计管理费。',
    }
    writer.add('工期签证', day(start + length), values, { cost_num: length })

    const date = day(25 + number * 10)
    writer.add('施工方案', date, {
      方案名称: about(plans, number),
      日期: date,
      备注: '已按专家论证意见修改完善。',
    })

    // Rows divisible by 3 become joint reviews (图纸会审), the others self-checks.
    const review = {
      图纸自审: number % 3 ? '图纸自审' : '图纸会审',
      主题: about(drawings, number),
      时间: date,
      参加人员: nth(['周志强,孙丽,马超群', '周志强,许敏', '孙丽,何俊杰'], number),
      备注: '共提出问题 12 条，已逐条答复。',
    }
    writer.add('图纸自会审', date, review, { ext3: seconds(date) })
  }
}
