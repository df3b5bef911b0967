import { asText } from '../../forms/fieldValues'
import { materialUnits } from '../../forms/materialUnits'
import type { FormTitle } from '../../forms/formTitle'

export const book: FormTitle = {
  title: '量价对比',
  form: {
    typedPicks: true,
    fromPick: ({ form_unit }) => ({ 单位: form_unit }),
    units: (values) => ({ ...materialUnits(values), 图纸数量: asText(values.单位) }),
  },
}
