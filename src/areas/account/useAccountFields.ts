import { reactive } from 'vue'
import { useKept } from '@/platform/useKept'

/**
 * What is typed into a form with a code. Phones may reload the app while the user reads the code in another one: all is there
 * again then but the passwords.
 */
export function useAccountFields<Fields extends Record<string, string>>(blank: Fields): Fields {
  const fields = reactive(blank) as Fields
  const isKept = ([name, text]: [string, string]) => text && !name.includes('password')
  return Object.assign(
    fields,
    useKept('typed', () => Object.fromEntries(Object.entries(fields).filter(isKept))),
  )
}
