/*
 * Describes the form titled 询价比价-批次模式, with back set to 2.
 */
import type { FormTitle } from '../../forms/formTitle'

export const book: FormTitle = { title: '询价比价-批次模式', form: { back: 2 } }
