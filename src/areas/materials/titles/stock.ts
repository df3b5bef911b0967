import type { FormTitle } from '../../forms/formTitle'

export const book: FormTitle = {
  title: '库存',
  form: {
    next: 'pages/project/settlement/stock/details',
    // The alarm value, which is set on the detail page.
    columns: { ext4: (_, { stored }) => stored?.ext4 || '0' },
    neverDeleted: true,
  },
}
