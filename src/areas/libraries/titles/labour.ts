import { library } from '../library'
import type { FormTitle } from '../../forms/formTitle'

export const book: FormTitle = { title: '劳务特征库', form: library }
