/*
 * Names materials alike in the list and on the detail page, and shows there where each is used.
 * The form writes "1" to `check_status2` for 非标/定制品 and "0" for anything else.
 */
import { text } from '../../forms/columnReaders'
import type { RecordBook } from '../../records/recordBook'
import { finds, library } from '../library'
import { materialName } from '../materialName'

export const book: RecordBook = {
  title: '物料库',
  ...finds,
  query: { count_value: 'check_status2', form_id: '6' },
  card: (field) => ({ title: materialName(field), rows: [] }),
  // A citation without a project is marked 手动添加. With no citations `rows` is undefined, not an
  // empty list.
  detail: (field, { cite_log = [] }) => ({
    title: materialName(field),
    blocks: [
      { title: '备注', text: field('备注') },
      {
        title: '引用情况',
        rows: cite_log.length
          ? cite_log.map(({ project_name, form_title, count }) => [
              project_name ? `${project_name}【${form_title}】` : `${form_title}【手动添加】`,
              `${count}条`,
            ])
          : undefined,
      },
    ],
  }),
  form: {
    ...library,
    recycled: true,
    fixed: ['物料名称', '型号', '规格'],
    columns: { check_status2: (fields) => (text('物料标准')(fields) === '非标/定制品' ? '1' : '0') },
  },
}
