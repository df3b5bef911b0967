import type { FormTitle } from '../../forms/formTitle'

/** Its drawings are stored as the contents of the application's drive folder. */
export const book: FormTitle = {
  title: '修订竣工图',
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
