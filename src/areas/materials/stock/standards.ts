import type { RecordBadge } from '@/areas/records/recordBook'

/** By their codes: a product off the shelf, or one made to order. */
export const standards: [RecordBadge, RecordBadge] = [
  { text: '标准工业品', color: '#558ef3' },
  { text: '非标/定制品', color: '#f35555' },
]
