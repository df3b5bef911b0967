import { library } from '../library'
import type { FormTitle } from '../../forms/formTitle'

export const book: FormTitle = {
  title: '物料库',
  form: { ...library, recycled: true, fixed: ['物料名称', '型号', '规格'] },
}
