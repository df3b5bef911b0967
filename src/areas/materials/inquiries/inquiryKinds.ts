/*
 * Keeps the table of inquiry kinds and derives from it the list of all kinds, the search for one
 * and its badge on a card.
 */
import type { IconName } from '@/components/icons/iconNames'
import type { Id } from '@/service/reply'
import type { InquiryKind } from '@/service/types/inquiry'

interface Kind {
  text: string
  /** What its name is called in the editor. */
  label: string
  icon: IconName
  color: string
}

/** What prices can be asked for. */
const inquiryKinds: Record<InquiryKind, Kind> = {
  1: { text: '材料', label: '材料名称', icon: 'materials', color: '#fba91b' },
  2: { text: '专业分包', label: '专业分包', icon: 'contract', color: '#4283e5' },
  3: { text: '劳务分包', label: '劳务分包', icon: 'worker', color: '#00c94c' },
  4: { text: '其他', label: '其他名称', icon: 'more', color: '#7742e5' },
}

/**
 * The keys come out as strings in ascending order, so each is made a number again. The first entry
 * gets the name 材料询价 and the value 1.
 */
export const allKinds = Object.entries(inquiryKinds).map(([value, kind]) => ({
  ...kind,
  name: `${kind.text}询价`,
  value: Number(value) as InquiryKind,
}))

/** Some inquiries have no kind. */
export const kindOf = (type: Id) => allKinds.find(({ value }) => value === Number(type))

/**
 * Undefined for a type that isn't in the table, so the card then has no badge.
 */
export function kindBadge(type: Id) {
  const kind = kindOf(type)
  return kind && { text: kind.text, color: kind.color }
}
