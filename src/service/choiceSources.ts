/** The lists from which a 动态下拉框 may take its choices; a form asks at no other path, whatever its fields say. */
export const choiceSources = [
  'api/form/income_expenses_amount_list',
  'api/form/income_type_list',
  'api/form/expenses_type_list',
  'api/form/payee_payer_list?type=0',
  'api/form/payee_payer_list?type=1',
] as const

export type ChoiceSource = (typeof choiceSources)[number]
