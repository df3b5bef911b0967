/*
 * Describes the form 采购订单, whose rows are named 订单.
 */
import type { FormTitle } from '../../forms/formTitle'

export const book: FormTitle = { title: '采购订单', form: { rowName: '订单' } }
