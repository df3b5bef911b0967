/*
 * Defines the form 指令单, with samples that each refer to a 设计变更单. The writer must have made those
 * before, since the id of the change is read without a check.
 */
import { about } from '../../../sample/places'
import { day, linksTo, nth, seconds, serial } from '../../../sample/writer'
import { area, attachments, date, links, must, text } from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'
import { sortable } from '../sortable'

const orders = [
  '立即整改临边防护',
  '暂停浇筑并复核标高',
  '按变更图施工',
  '加密脚手架连墙件',
  '清理建筑垃圾',
  '补做隐蔽验收',
]

export const instructions = template(
  26,
  '指令单',
  [text('编号', must), text('主题', must), date('指令日期'), area('详情'), links(), attachments()],
  {
    ...sortable,
    namedByChange: true,
    sample(writer) {
      for (let number = 0; number < 24; number++) {
        const date = day(55 + number * 11)
        const change = nth(writer.made('设计变更单'), number)
        const values = {
          编号: serial('ZL', number),
          主题: about(orders, number),
          指令日期: date,
          详情: '请在三日内完成，并书面回复。',
          关联表单: linksTo(change),
        }
        // The column cite_id and the field 关联表单 are filled from the same change, so both name one
        // record.
        writer.add('指令单', date, values, { ext3: seconds(date), cite_id: change.id })
      }
    },
  },
)
