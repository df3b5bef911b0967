import type { MessageKind } from '@/service/types/message'

/** What the pages with samples show as the kinds of messages. */
export const sampleKinds = (): MessageKind[] => [
  { id: 0, name: '全部', text: 3 },
  { id: 1, name: '签证单', text: 2 },
  { id: 2, name: '联系单', text: 1 },
  { id: 3, name: '收发文', text: 0 },
]
