import { library } from '../library'
import type { FormTitle } from '../../forms/formTitle'

export const book: FormTitle = { title: '设备仪器', form: library }
