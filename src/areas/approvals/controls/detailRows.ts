import type { ControlSettings } from '@/service/types/approvalControl'

/** A row of a detail with the same controls, and nothing filled in. */
export const clearedRow = (row: ControlSettings): ControlSettings => ({
  ...row,
  childs: row.childs?.map((child) => ({
    ...child,
    value: '',
    content: child.content.slice(0, 1).map(clearedRow),
  })),
})
