/** Money with two decimals and a comma before every three digits. It drops the sign: pages show amounts with `yuan`. */
export function GS_MONEY(value: unknown): string {
  const isNumeric = (typeof value === 'number' || typeof value === 'string') && Number.isFinite(Number(value))
  if (!isNumeric) return '0.00'
  const amount = typeof value === 'number' ? Math.abs(value) : Number(value.replace(/[^\d.]/g, ''))
  return amount.toFixed(2).replace(/\B(?=(\d{3})+\.)/g, ',')
}

export { GS_MONEY as _gs_money }

/** An amount as pages show it, with its sign when it is below zero, as that of an invoice that takes back another. */
export function yuan(value: unknown, mark: '¥' | '￥' | '' = '¥'): string {
  const amount = GS_MONEY(value)
  return `${Number(value) < 0 && amount !== '0.00' ? '-' : ''}${mark}${amount}`
}

/** Whether a shown text is a sum and nothing else, which then stands out. */
export const isSum = (text: string) => /^[+-]?[¥￥][^(（]*$/.test(text)

/** Whether a typed text is a number, with or without commas. */
export const isAmount = (text: string) => /^-?\d[\d,，]*(\.\d+)?$/.test(text.trim())
