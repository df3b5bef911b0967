import type { BoardGroup } from './types/board'
import type { AccessLevel } from './types/member'

const ALL_ITEMS = 12

/** How much of the boards is open, in one figure. Only their parts count, not the boards themselves. */
export function boardLevel(groups: BoardGroup[]): AccessLevel {
  const open = groups.flatMap(({ list }) => list).filter(({ select }) => select).length
  if (!open) return 2
  return open === ALL_ITEMS ? 0 : 1
}
