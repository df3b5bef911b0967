/*
 * Defines the contact sheet form and its sample rows, half of which refer to a design change. The
 * sample fetches those changes from the writer by title, so the design changes have to be written
 * before it runs.
 */
import { about } from '../../../sample/places'
import { day, linksTo, nth, serial } from '../../../sample/writer'
import { area, attachments, links, must, text } from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'
import { sortable } from '../sortable'

const requests = [
  '预留洞口位置确认事宜',
  '钢筋进场复检结果',
  '模板支撑体系验算',
  '塔吊附墙点位协调',
  '临时用电增容',
  '样板间饰面材料选样',
  '交叉作业面移交',
]

export const contactSheets = template(
  27,
  '联系单',
  [text('编号', must), text('主题', must), area('详情'), links(), attachments()],
  {
    ...sortable,
    namedByChange: true,
    sample(writer) {
      for (let number = 0; number < 34; number++) {
        // Odd rows take a change, even rows stay without one; row 5 asks for position 15.
        const change = number % 2 ? nth(writer.made('设计变更单'), number * 3) : undefined
        const values = {
          编号: serial('LX', number),
          主题: about(requests, number),
          详情: `因现场施工需要，请贵方就${about(requests, number)}予以答复。`,
          ...(change && { 关联表单: linksTo(change) }),
        }
        // The id matches the linked change, and is an empty string where there is none.
        writer.add('联系单', day(48 + number * 8), values, { cite_id: change?.id ?? '' })
      }
    },
  },
)
