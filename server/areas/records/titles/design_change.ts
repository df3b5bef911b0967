/*
 * Defines the design change form, whose cost lives in two places: the column cost_num and an
 * addPrice on the field 编号. The step setCost changes both at once, and complete copies the column
 * to the field when a record is saved, so the two stay equal. The sample writes 26 changes, the
 * last six without a cost.
 */
import { recordSteps } from '../../../../src/service/recordSteps'
import { refuse } from '../../../core/reply'
import { about } from '../../../sample/places'
import { day, seconds, serial } from '../../../sample/writer'
import { amount } from '../../forms/columns'
import { fieldOf } from '../../forms/fields'
import { area, attachments, date, links, must, text } from '../../forms/templates/fields'
import { template, type Step } from '../../forms/templates/template'
import { sortable } from '../sortable'

const setCost: Step = (_, sent, fields) => {
  // An amount that comes out empty or zero is refused before fields or columns are touched.
  const cost_num = amount(sent.text('cost_num')) || refuse('请输入造价增减')
  // Where the form has no field 编号, the price lands on a throwaway object and the step still goes
  // on to set the column.
  Object.assign(fieldOf(fields, '编号') ?? {}, { addPrice: cost_num })
  return { columns: { cost_num }, info: `造价增减${cost_num}元` }
}

const changes = [
  '外墙保温材料由岩棉改为真空板',
  '后浇带位置调整',
  '楼梯间增设防火门',
  '屋面排水坡度修改',
  '管井尺寸加大',
  '门窗洞口标高调整',
  '增加构造柱',
  '卫生间降板做法修改',
]

export const designChanges = template(
  31,
  '设计变更单',
  [text('编号', must), text('主题', must), date('变更时间'), area('详情'), links(), attachments()],
  {
    ...sortable,
    // The cost changes on the detail page alone; the field 编号 carries it along for the list.
    own: ['cost_num'],
    steps: { [recordSteps.changeCost]: setCost },
    // Takes the cost from the column rather than from the submitted fields, so the column decides
    // what the list shows.
    complete: (columns, fields) => {
      Object.assign(fieldOf(fields, '编号') ?? {}, { addPrice: columns.cost_num })
    },
    sample(writer) {
      for (let number = 0; number < 26; number++) {
        const date = day(50 + number * 11)
        // The last ones haven't been priced yet.
        const cost_num = number < 20 ? ((number * 37) % 19) * 2_150 - 9_800 : ''
        const values = {
          编号: serial('BG', number),
          主题: about(changes, number),
          变更时间: date,
          详情: `经设计、建设、监理、施工四方确认：${about(changes, number)}。\n具体做法详见附图。`,
        }
        writer.add('设计变更单', date, values, { ext3: seconds(date), cost_num })
      }
    },
  },
)
