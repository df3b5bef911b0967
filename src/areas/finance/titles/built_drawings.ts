/*
 * Describes the title 修订竣工图: its card with a badge for the review state, its detail rows and its
 * form. The form works on a flat list of drawings, whereas the stored field holds them inside a
 * folder entry, so prepare unpacks that entry and finish packs the list again.
 */
import { lastChange, type RecordBadge, type RecordBook } from '@/areas/records/recordBook'
import { DONE, IN_REVIEW, RETURNED, reviewStates, REVISING, type ReviewState } from '@/service/drawingReview'
import type { FormRecord } from '@/service/types/formRecord'

const colours: Record<ReviewState, string> = {
  [REVISING]: '#155ddd',
  [IN_REVIEW]: '#ec9201',
  [DONE]: '#04a612',
  [RETURNED]: '#ff0000',
}

function stateBadge({ check_status }: FormRecord): RecordBadge {
  // The column has to hold one of the four review states, as both the text and the colour are
  // looked up by it.
  const state = Number(check_status) as ReviewState
  return { text: reviewStates[state], color: colours[state] }
}

/** Its drawings are stored as the contents of the application's drive folder. */
export const book: RecordBook = {
  title: '修订竣工图',
  search: 'text',
  card: (field, record) => ({
    title: field('修订内容', '--'),
    rows: [lastChange(record.last_username, record)],
    marks: [stateBadge(record)],
  }),
  detail: (field) => ({ title: field('修订内容', '--'), rows: [['描述', field('描述')]] }),
  links: 'made',
  form: {
    prepare(fields) {
      for (const field of fields) {
        if (field.type !== '网盘文件') continue
        // A folder gives way to its contents and a plain file stays: a folder of two files
        // followed by a single file makes three entries.
        field.arr = field.arr?.flatMap((file) => (Array.isArray(file.list) ? file.list : file))
      }
    },
    columns: {
      // Needs the flat list: once finish has packed it, the only id found here would be the
      // folder's.
      ext1: (fields) =>
        fields
          .flatMap((field) => (field.type === '网盘文件' && field.arr) || [])
          .map((file) => file.id)
          .join(','),
    },
    finish(fields, { dishId = '' }) {
      for (const field of fields) {
        if (field.type === '网盘文件') field.arr = [{ name: '修订竣工图', id: dishId, list: field.arr ?? [] }]
      }
    },
    links: ['设计变更单', '指令单', '联系单', '验收单', '签证单'],
  },
}
