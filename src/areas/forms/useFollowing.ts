import { watch } from 'vue'
import { asText, fieldsTitled, secondsOf, setUnit, type FormValues } from './fieldValues'
import type { FormContext } from './formContext'

const DAY = 86_400

/** Both ends count, whichever comes first. */
function daysBetween(one: unknown, other: unknown): number | undefined {
  const [start, end] = [one, other].map((day) => secondsOf(asText(day)))
  return start === '' || end === '' ? undefined : Math.abs(Number(end) - Number(start)) / DAY + 1
}

/**
 * Keeps up to date what follows from other values. Each part runs only when a value that it reads has changed, so that
 * what was typed over a result stays until then.
 */
export function useFollowing({ rules, given, fields }: FormContext, values: FormValues) {
  watch(
    () => rules.follow?.(values, given) ?? {},
    (results, before) => {
      for (const [title, value] of Object.entries(results)) {
        // A stored record may have been corrected by hand.
        if (before ? value !== before[title] : !values[title]) values[title] = value
      }
    },
    { immediate: true },
  )

  watch(
    () => rules.units?.(values),
    (units) => {
      for (const [title, unit] of Object.entries(units ?? {})) {
        if (unit !== undefined) setUnit(fields, title, unit)
      }
    },
  )

  watch(
    () => daysBetween(values.开始日期, values.结束日期),
    (days) => {
      if (days === undefined) return
      for (const field of fieldsTitled(fields, '结束日期')) Object.assign(field, { visaDateNum: days })
    },
    { immediate: true },
  )
}
