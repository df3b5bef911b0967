/** What a page was opened with: texts, exactly as the opener gave them. */
export type PageQuery = Record<string, string>
/** Objects and lists travel as JSON text: `readObject` gives them back. What is absent is left out. */
export type QueryValues = Record<string, string | number | boolean | object | null | undefined>

export interface PageAddress {
  route: string
  query: PageQuery
}

export function toQuery(values: QueryValues = {}): PageQuery {
  const query: PageQuery = {}
  for (const [key, value] of Object.entries(values)) {
    if (value === undefined || value === null) continue
    query[key] = typeof value === 'object' ? JSON.stringify(value) : String(value)
  }
  return query
}

/** Reads an address such as `/pages/form/index?title=收发文`. */
export function parseAddress(address: string): PageAddress {
  const cut = address.indexOf('?')
  const route = (cut < 0 ? address : address.slice(0, cut)).replace(/^\/+/, '')
  return { route, query: cut < 0 ? {} : Object.fromEntries(new URLSearchParams(address.slice(cut + 1))) }
}

export function formatAddress({ route, query }: PageAddress): string {
  const text = new URLSearchParams(query).toString()
  return `/${route}${text && '?'}${text}`
}

/** An object or a list from a query; undefined when there is none to read. */
export function readObject<Value extends object>(text = ''): Value | undefined {
  try {
    const value: unknown = JSON.parse(text)
    return typeof value === 'object' && value ? (value as Value) : undefined
  } catch {
    return undefined
  }
}
