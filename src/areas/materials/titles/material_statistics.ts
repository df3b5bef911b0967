import type { FormTitle } from '../../forms/formTitle'

export const book: FormTitle = { title: '余料信息', form: { onePerson: true } }
