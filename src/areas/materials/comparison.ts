import { readFields, type FieldReader } from '@/areas/forms/readFields'
import { plus, rounded } from '@/service/decimals'

const BILL = '1742369535368'

/** What the bill says against what the drawings show. */
export function comparisonIn(field: FieldReader) {
  const bill = readFields(field.find<'分组'>(['合同清单', BILL])?.arr)
  const drawn = bill(['图纸数量', `${BILL}-1763358022428`]) || field(['图纸数量', '1710833514193'])
  const billed = bill(['清单数量', `${BILL}-1742370291367`])
  const difference = plus(billed, -Number(drawn))
  return {
    name: field(['选择材料', '选择物料', '1710833400023']),
    brand: field(['品牌', '1710833437448']),
    unit: field(['工程量单位', '1761272878751']) || bill(['单位', `${BILL}-1742370379942`]),
    billed,
    billPrice: bill(['清单单价', `${BILL}-1742370392118`]),
    drawn,
    controlPrice: bill(['控制单价', `${BILL}-1763358077516`]) || field(['控制单价', '1710833488632']),
    /** By how much the bill is above the drawings; empty while nobody has measured those. */
    deviation: drawn && rounded(difference, 1).toFixed(1),
    ratio: Number(drawn) ? `${rounded((difference / Number(drawn)) * 100, 1).toFixed(1)}%` : '',
    color: difference < 0 ? 'var(--danger)' : 'var(--done)',
  }
}
