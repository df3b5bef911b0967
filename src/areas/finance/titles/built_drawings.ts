import { lastChange, type RecordBadge, type RecordBook } from '@/areas/records/recordBook'

/** The stages of the review, `check_status2`. */
export const reviewStages = ['待修订', '待审阅', '已完成']

/** Its states, `check_status`. A returned drawing is at the first stage again. */
const states: RecordBadge[] = [
  { text: '待修订', color: '#155ddd' },
  { text: '待审阅', color: '#ec9201' },
  { text: '已完成', color: '#04a612' },
  { text: '审阅退回', color: '#ff0000' },
]

/** Its drawings are stored as the contents of the application's drive folder. */
export const book: RecordBook = {
  title: '修订竣工图',
  picture: 'xdjgt.png',
  search: 'text',
  card: (field, record) => ({
    title: field('修订内容', '--'),
    rows: [lastChange(record.last_username, record)],
    marks: [states[Number(record.check_status)]!],
  }),
  detail: (field) => ({ title: field('修订内容', '--'), rows: [['描述', field('描述')]] }),
  links: 'made',
  form: {
    prepare(fields) {
      for (const field of fields) {
        if (field.type !== '网盘文件') continue
        field.arr = field.arr?.flatMap((file) => (Array.isArray(file.list) ? file.list : file))
      }
    },
    columns: {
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
