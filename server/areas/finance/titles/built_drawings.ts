import { refuse } from '../../../core/reply'
import { day, nth, whole } from '../../../sample/writer'
import { area, attachments, driveFiles, links, must, text } from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'
import { drawingLibrary } from '../sampleDrawings'

/** Stage and state of the review, and what can follow: a returned drawing is back at the first stage. */
const turns: Partial<Record<string, string[]>> = {
  '0 0': ['1 1'],
  '0 3': ['1 1'],
  '1 1': ['2 2', '0 3'],
  '2 2': ['0 0'],
}

const revisions = ['平面图修订', '给排水立管位置修订', '电气桥架走向修订', '门窗表修订', '屋面排水修订']

export const revisedDrawings = template(
  75,
  '修订竣工图',
  [text('修订内容', must), area('描述'), driveFiles('相关图纸'), links(), attachments()],
  {
    naming: ['修订内容'],
    // State and stage of the review, and why it was returned.
    own: ['check_status', 'check_status2', 'reamrk'],
    checkTurn(after, before) {
      const [from, to] = [before, after].map((at) => `${at.check_status2} ${at.check_status}`)
      if (!turns[from!]?.includes(to!)) refuse('该修订的状态已更新，请返回查看')
    },
    sample(writer) {
      const library = drawingLibrary(writer)
      for (let number = 0; number < 22; number++) {
        const [state, stage] = number < 12 ? [2, 2] : number < 16 ? [1, 1] : number < 18 ? [3, 0] : [0, 0]
        const drawings = [nth(library.drawings, number), nth(library.drawings, number + 3)]
        const values = {
          修订内容: `${nth(['1 号楼', '2 号楼', '3 号楼', '地下室'], number)}${nth(revisions, number)}`,
          描述: '依据设计变更单修订。',
          相关图纸: whole({ arr: [{ name: '修订竣工图', id: library.id, list: drawings }] }),
        }
        const { id } = writer.add('修订竣工图', day(58 + number * 13), values, {
          check_status: state,
          check_status2: stage,
          ext1: drawings.map((drawing) => drawing.id).join(),
          reamrk: state === 3 ? '标高与现场实测不符，请复核后重新提交。' : '',
        })
        if (state === 3) writer.check(id)
      }
    },
  },
)
