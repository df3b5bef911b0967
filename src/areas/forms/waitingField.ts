import { formatAddress } from '@/platform/pageQuery'
import { topPage } from '@/platform/pageStack'
import { keepInWindow, storageSet, storageTake } from '@/platform/storage'
import type { FormField } from '@/service/types/formField'
import type { FormValues } from './fieldValues'
import type { FieldListContext, FormContext } from './formContext'

/** The one field that gets what the next picker page hands back. It is stored: the app may be reloaded meanwhile. */
interface Waiting {
  /** The address of the form's page. */
  form: string
  field: string
  row: number
}

export interface Target {
  field: FormField
  values: FormValues
}

const KEY = 'waiting_field'
keepInWindow(KEY)
const formOnTop = () => (topPage.value ? formatAddress(topPage.value) : '')

export function waitForPick({ rowIndex, isFolded }: FieldListContext, field: FormField) {
  const waiting: Waiting = { form: formOnTop(), field: field.id, row: rowIndex }
  // Nothing is handed back into folds.
  if (isFolded) storageTake(KEY)
  else storageSet(KEY, waiting)
}

/** The field of this form that waits, with the values among which its own is. It waits no longer. */
export function takeWaiting({ fields, values }: FormContext): Target | undefined {
  const waiting = storageTake<Waiting>(KEY)
  return waiting && waiting.form === formOnTop() ? find(fields, values, waiting) : undefined
}

function find(fields: FormField[], values: FormValues, waiting: Waiting): Target | undefined {
  for (const field of fields) {
    if (field.id === waiting.field) return { field, values }
    if (field.type !== '分组') continue
    const rows = values[field.title] as FormValues[] | undefined
    const inner = field.copy ? rows?.[waiting.row] : values
    const found = inner && find(field.arr, inner, waiting)
    if (found) return found
  }
  return undefined
}
