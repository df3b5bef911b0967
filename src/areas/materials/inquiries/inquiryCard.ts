/*
 * Turns an inquiry row into the card of a list: its kind as the badge, its content as the title,
 * then supplier, price, number of records and last change.
 */
import { yuan } from '@/app/format/money'
import type { RecordCardContent, RecordRow } from '@/areas/records/recordBook'
import type { InquiryRow } from '@/service/types/inquiry'
import { kindBadge } from './inquiryKinds'

/**
 * Looked up by price_type; where that is empty or 0, the price gets no badge.
 */
const standing = {
  1: { text: '推荐', color: '#d42f32' },
  2: { text: '最低', color: '#667080' },
}

/** An inquiry in a list, with the quote that stands for it. */
export function inquiryCard(row: InquiryRow): RecordCardContent {
  const { type, content, supplier_name, price, unit, price_type, count, update_man, update_time_str } = row
  // Compared as text, so that a price of 0 is still shown; only null, undefined and '' give '-'.
  const offer: RecordRow =
    String(price ?? '') === ''
      ? ['报价', '-']
      : [
          '报价',
          `${yuan(price, '￥')}${unit && `/${unit}`}`,
          { color: 'var(--danger)', large: true, badge: price_type ? standing[price_type] : undefined },
        ]
  return {
    badge: kindBadge(type),
    title: content,
    rows: [
      ['供应商', supplier_name || '-'],
      offer,
      ['询价记录', `${count || 0}条`],
      ...(update_man
        ? [['最近更新', `${update_man} ${update_time_str}`, { color: 'var(--text-quiet)' }] as RecordRow]
        : []),
    ],
  }
}
