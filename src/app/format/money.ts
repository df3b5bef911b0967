/** Money with two decimals and a comma before every three digits. Signs are dropped: pages write their own. */
export function GS_MONEY(value: unknown): string {
  const isNumeric = (typeof value === 'number' || typeof value === 'string') && Number.isFinite(Number(value))
  if (!isNumeric) return '0.00'
  const amount = typeof value === 'number' ? Math.abs(value) : Number(value.replace(/[^\d.]/g, ''))
  return amount.toFixed(2).replace(/\B(?=(\d{3})+\.)/g, ',')
}

export { GS_MONEY as _gs_money }

/** An amount as pages show it. */
export const yuan = (value: unknown) => `¥${GS_MONEY(value)}`

/** The same of an amount that may be below zero, such as that of an invoice that takes back another. */
export const signedYuan = (value: unknown) => `${Number(value) < 0 ? '-' : ''}${yuan(value)}`

/** Whether a typed text is a number, with or without commas. */
export const isAmount = (text: string) => /^-?\d[\d,，]*(\.\d+)?$/.test(text.trim())
