import { day, nth } from '../../../sample/writer'
import { area, attachments, driveFiles, links, must, text } from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'

const revisions = ['地下室平面图修订', '给排水立管位置修订', '电气桥架走向修订', '门窗表修订', '屋面排水修订']

export const revisedDrawings = template(
  75,
  '修订竣工图',
  [text('修订内容', must), area('描述'), driveFiles('相关图纸'), links(), attachments()],
  {
    naming: ['修订内容'],
    // State and stage of the review, and why it was returned.
    own: ['check_status', 'check_status2', 'reamrk'],
    sample(writer) {
      for (let number = 0; number < 22; number++) {
        const [state, stage] = number < 12 ? [2, 2] : number < 16 ? [1, 1] : number < 18 ? [3, 0] : [0, 0]
        const values = {
          修订内容: `${nth(['1 号楼', '2 号楼', '3 号楼', '地下室'], number)}${nth(revisions, number)}`,
          描述: '依据设计变更单修订。',
        }
        writer.add('修订竣工图', day(58 + number * 13), values, {
          check_status: state,
          check_status2: stage,
        })
      }
    },
  },
)
