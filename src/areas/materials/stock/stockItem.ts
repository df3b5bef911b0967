/*
 * Reads the material of a stock item from its data_object and builds its card from that. stockCard
 * takes name, model, size and unit from materialOf, and the amounts from the item.
 */
import { readFields } from '@/areas/forms/readFields'
import type { RecordCardContent } from '@/areas/records/recordBook'
import type { StockItem } from '@/service/types/stock'

/** What the library says about the material of a stock item. */
export function materialOf({ data_object }: Pick<StockItem, 'data_object'>) {
  // For the standard, anything but exactly 标准工业品 counts as 1, an empty field too.
  const field = readFields(data_object)
  return {
    name: field(['材料名称', '物料名称', '1710417711626']),
    model: field(['型号', '型号及规格', '1710417729756']),
    size: field('1710417730074'),
    unit: field(['计量单位', '1710417730258']),
    /** 0 a standard product, 1 one made to order. */
    standard: field(['材料标准', '物料标准', '1710417588267']) === '标准工业品' ? 0 : 1,
  }
}

export function stockCard(item: StockItem): RecordCardContent {
  const { name, model, size, unit } = materialOf(item)
  // 0, null and what is no number become '-' without a unit; 12 with the unit m becomes '12m'.
  const amount = (value: number) => (Number(value) ? `${value}${unit}` : '-')
  // Without model and size a '-' follows the name, as in '模板 -'.
  return {
    title: [name, [model, size].filter(Boolean).join(' ') || '-'].join(' '),
    badge: Number(item.is_yj) === 1 ? { text: '库存告警', color: 'var(--danger)' } : undefined,
    rows: [
      ['库存', amount(item.sum), { half: true, large: true, color: '#0dc274' }],
      ['出库', amount(item.sum_ck), { half: true, large: true, color: '#ea3636' }],
      ['出入库记录', item.log_count ? `${item.log_count}条` : '0', { color: 'var(--accent)' }],
      ['最近更新', `${item.updateBy}, ${item.updatetime_str}`, { color: 'var(--text-quiet)' }],
    ],
  }
}
