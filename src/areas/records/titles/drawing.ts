/*
 * Describes reviews of drawings, which are either the department's own (自审) or joint (会审), each
 * with its badge and colour. The form writes the day of the review to `ext3`.
 */
import { day } from '../../forms/columnReaders'
import { lastChange, type RecordBook } from '../recordBook'

const KIND = '图纸自审'
const JOINT = '图纸会审'
const blue = 'var(--accent)'
const orange = 'var(--waiting)'

export const book: RecordBook = {
  title: '图纸自会审',
  search: 'text',
  card: (field, record) => {
    // The field must exist and hold something other than 会审; a record without it gets the joint
    // badge here, and no badge on its detail page.
    const isOwn = field.find(KIND) && field(KIND) !== JOINT
    return {
      badge: isOwn ? { text: '自审', color: blue } : { text: '会审', color: orange },
      title: field('主题'),
      rows: [
        ['参加时间', field('时间')],
        ['参加人员', field('参加人员')],
        lastChange(record.last_username, record),
      ],
    }
  },
  detail: (field) => ({
    badge: field.find(KIND) && {
      text: field(KIND) === JOINT ? JOINT : KIND,
      color: field(KIND) === JOINT ? orange : blue,
    },
    title: field('主题', '--'),
    rows: [
      ['参加时间', field('时间', '--')],
      ['参加人员', field('参加人员', '--')],
    ],
    blocks: [{ title: '备注', text: field('备注', '--') }],
  }),
  form: {
    columns: { ext3: day('时间') },
  },
}
