/** What a page was opened with: texts, exactly as the opener gave them. */
export type PageQuery = Record<string, string>
export type QueryValues = Record<string, string | number | boolean | null | undefined>

export interface PageAddress {
  route: string
  query: PageQuery
}

export function toQuery(values: QueryValues = {}): PageQuery {
  const query: PageQuery = {}
  for (const [key, value] of Object.entries(values)) {
    if (value !== undefined && value !== null) query[key] = String(value)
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

/** Decodes what an opener encoded; a text that was never encoded comes back unchanged. */
export function decodeText(text = ''): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}
