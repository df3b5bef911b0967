/*
 * Describes the form 询价比价-单项模式, whose units come from materialUnits.
 */
import { materialUnits } from '../../forms/materialUnits'
import type { FormTitle } from '../../forms/formTitle'

export const book: FormTitle = { title: '询价比价-单项模式', form: { back: 2, units: materialUnits } }
