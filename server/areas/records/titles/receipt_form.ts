/*
 * Defines the form 验收单, with samples that each refer to a 指令单. Those instructions must have been
 * made by the writer before, since the id of the order is read without a check.
 */
import { about } from '../../../sample/places'
import { day, linksTo, nth, seconds } from '../../../sample/writer'
import { area, attachments, date, links, must, person, text } from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'
import { sortable } from '../sortable'

const acceptances = [
  '钢筋隐蔽验收',
  '模板工程验收',
  '砌体工程验收',
  '防水闭水试验',
  '外脚手架验收',
  '样板验收',
  '管道压力试验',
]

export const acceptanceSheets = template(
  28,
  '验收单',
  [text('主题', must), date('验收日期'), person('经办人'), area('备注'), links(), attachments()],
  {
    ...sortable,
    namedByChange: true,
    sample(writer) {
      for (let number = 0; number < 24; number++) {
        // The same step of 11 as for the samples of 指令单, but starting at 70 instead of 55, so
        // equal numbers lie 15 apart.
        const date = day(70 + number * 11)
        const order = nth(writer.made('指令单'), number)
        const values = {
          主题: about(acceptances, number),
          验收日期: date,
          经办人: nth(['孙丽', '马超群', '何俊杰'], number),
          备注: '现场检查符合要求，同意进入下道工序。',
          关联表单: linksTo(order),
        }
        writer.add('验收单', date, values, { ext3: seconds(date), cite_id: order.id })
      }
    },
  },
)
