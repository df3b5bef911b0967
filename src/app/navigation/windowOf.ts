import { pageTable } from './pageTable'
import type { PageWindow } from './pageWindow'

const table: Record<string, PageWindow | undefined> = pageTable

/** The window settings of a route; an unknown one has none of its own. */
export const windowOf = (route: string): PageWindow => table[route] ?? {}
