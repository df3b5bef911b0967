/*
 * Defines the form for revised drawings and guards the steps of its review. State and stage are
 * columns of their own, and checkTurn compares the new ones with those before against the turns
 * that reviewTurns allows. told picks its sentence by the state reached, and sample makes
 * revisions in all four states, with drawings from a library filled beforehand.
 */
import {
  DONE,
  IN_REVIEW,
  RETURNED,
  reviewTurns,
  REVISING,
  stageOf,
  type ReviewState,
} from '../../../../src/service/drawingReview'
import { refuse } from '../../../core/reply'
import { day, nth, whole } from '../../../sample/writer'
import type { Columns } from '../../forms/columns'
import { area, attachments, driveFiles, links, must, text } from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'
import { drawingLibrary } from '../sampleDrawings'

/**
 * State and stage must move together: a permitted state with a stage other than stageOf gives is
 * refused. Columns hold text, so the numbers are compared as strings.
 */
const isTurn = (after: Columns, before: Columns) =>
  reviewTurns[Number(before.check_status) as ReviewState].some(
    (state) => after.check_status === String(state) && after.check_status2 === String(stageOf(state)),
  )

const deeds: Record<ReviewState, string> = {
  [REVISING]: '重启了竣工图的修订',
  [IN_REVIEW]: '提交了修订竣工图的审阅',
  [DONE]: '确认了修订竣工图已完成',
  [RETURNED]: '退回了修订竣工图',
}

const revisions = ['平面图修订', '给排水立管位置修订', '电气桥架走向修订', '门窗表修订', '屋面排水修订']

export const revisedDrawings = template(
  75,
  '修订竣工图',
  [text('修订内容', must), area('描述'), driveFiles('相关图纸'), links(), attachments()],
  {
    naming: ['修订内容'],
    namedByChange: true,
    // State and stage of the review, and why it was returned.
    own: ['check_status', 'check_status2', 'reamrk'],
    // A correction that keeps the status is no turn at all, and reviewTurns is not asked about it.
    checkTurn(after, before, isCorrection) {
      // He says better why he has returned it.
      const isAgain = isCorrection && after.check_status === before.check_status
      if (!isAgain && !isTurn(after, before)) refuse('该修订的状态已更新，请返回查看')
    },
    told: ({ check_status }) => deeds[Number(check_status) as ReviewState],
    sample(writer) {
      const library = drawingLibrary(writer)
      for (let number = 0; number < 22; number++) {
        // Of the 22, numbers 0 to 11 are done, 12 to 15 in review, 16 and 17 returned, and 18 to
        // 21 under revision.
        const state = number < 12 ? DONE : number < 16 ? IN_REVIEW : number < 18 ? RETURNED : REVISING
        const drawings = [nth(library.drawings, number), nth(library.drawings, number + 3)]
        const values = {
          修订内容: `${nth(['1号楼', '2号楼', '3号楼', '地下室'], number)}${nth(revisions, number)}`,
          描述: '依据设计变更单修订。',
          相关图纸: whole({ arr: [{ name: '修订竣工图', id: library.id, list: drawings }] }),
        }
        // The drawings are stored twice: in full within the form's values, and as ids joined by
        // commas in ext1.
        const { id } = writer.add('修订竣工图', day(58 + number * 13), values, {
          check_status: state,
          check_status2: stageOf(state),
          ext1: drawings.map((drawing) => drawing.id).join(),
          reamrk: state === RETURNED ? '标高与现场实测不符，请复核后重新提交。' : '',
        })
        if (state === RETURNED) writer.check(id)
      }
    },
  },
)
