import type { RecordBook } from '../../records/recordBook'
import { standards } from '../stock/standards'

/** What came in. The list of the application shows what there is of each material instead. */
export const book: Omit<RecordBook, 'card'> = {
  title: '库存',
  detail(field) {
    const material = field.find<'数据源'>('名称/规格')
    return {
      title: field('名称/规格') || '--',
      badge: standards[Number(material?.type_value) === 1 ? 1 : 0],
      blocks: [
        {
          title: '入库信息',
          rows: [
            ['入库数量', `${field('入库数量') || 0}${material?.form_unit || '个'}`, { large: true }],
            ...['入库日期', '库管员', '采购员', '验收人'].map(
              (title) => [title, field(title) || '--'] as [string, string],
            ),
          ],
        },
        { title: '备注', text: field('备注') },
      ],
    }
  },
  form: {
    // A correction leads back to the receipt.
    next: ({ id, isNew }) =>
      isNew ? { route: 'pages/project/settlement/stock/details', query: { id } } : undefined,
    columns: {
      ext1: (fields) => fields.find(({ title }) => title === '名称/规格')?.cite_id,
      // The alarm value, which is set on the detail page.
      ext4: (_, { stored }) => stored?.ext4 || '0',
    },
    neverDeleted: true,
  },
}
