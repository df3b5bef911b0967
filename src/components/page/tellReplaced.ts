import { showToast } from '@/platform/toast'

/** Adds to a refused save which text of somebody else the next one would replace. */
export function tellReplaced(refusal: string, values: unknown[]) {
  const text = values.find((value) => ['string', 'number'].includes(typeof value) && value !== '')
  if (text !== undefined) showToast(`${refusal}，再次保存将替换“${String(text).slice(0, 20)}”`, 4000)
}
