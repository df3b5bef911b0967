/*
 * Defines the construction plan form, whose records are named by 方案名称, together with its sample
 * rows. The sample addresses the form by title and its fields by label, so those strings must
 * change together with the template.
 */
import { about } from '../../../sample/places'
import { day } from '../../../sample/writer'
import { area, attachments, date, must, text } from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'

const plans = [
  '深基坑专项施工方案',
  '塔吊安拆方案',
  '高支模方案',
  '外脚手架方案',
  '临时用电组织设计',
  '雨季施工方案',
]

export const constructionPlans = template(
  22,
  '施工方案',
  [text('方案名称', must), date('日期', { id: '1733820887716' }), area('备注'), attachments()],
  {
    naming: ['方案名称'],
    sample(writer) {
      for (let number = 0; number < 22; number++) {
        // Rows lie ten days apart, from day 25 to day 235.
        const date = day(25 + number * 10)
        const values = { 方案名称: about(plans, number), 日期: date, 备注: '已按专家论证意见修改完善。' }
        writer.add('施工方案', date, values)
      }
    },
  },
)
