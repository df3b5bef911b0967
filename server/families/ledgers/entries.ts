import type { Params } from '../../core/params'

/** The entries of a list that travels as JSON text. */
export function listIn<Entry>(params: Params, name: string): Partial<Entry>[] {
  const list = params.json(name)
  return Array.isArray(list) ? list.filter((entry) => typeof entry === 'object' && entry !== null) : []
}

/** The id in an entry; 0, which nothing has, for anything else. */
export const idIn = (value: unknown): number => (Number.isSafeInteger(Number(value)) ? Number(value) : 0)
