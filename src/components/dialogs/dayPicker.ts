import type { PickerOption } from 'vant'

const units: Record<string, string> = { year: '年', month: '月', day: '日' }
const yearsFromNow = (years: number) => new Date(new Date().getFullYear() + years, 0, 1)

/** The days that a wheel offers, and how it shows them. */
export const dayPicker = () => ({
  minDate: yearsFromNow(-40),
  maxDate: yearsFromNow(40),
  formatter: (type: string, option: PickerOption) => ({
    ...option,
    text: `${option.text}${units[type]}`,
  }),
})
