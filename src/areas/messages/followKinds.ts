import { sameId, type Id } from '@/service/reply'
import type { FollowRecord } from '@/service/types/message'

const FORM_RECORD = 1

/** What records are called, whose pages have these names too, and their pictures, by the kinds of follows. */
const kinds: Partial<Record<Id, { label: string; picture: string }>> = {
  0: { label: '任务', picture: 'renwu' },
  1: { label: '', picture: 'icon15' },
  2: { label: '通知公告', picture: 'gg' },
  3: { label: '随手拍', picture: 'ssp1' },
  4: { label: '日志', picture: 'wdrz' },
  5: { label: '提醒事项', picture: 'txsx' },
  6: { label: '汇报', picture: 'report' },
}

/** A record that the user follows, as the list shows it. A form record is called after its book. */
export function shownFollow({ type, title, form_title, img, msg_type }: FollowRecord) {
  const isForm = sameId(type, FORM_RECORD)
  const { label = '', picture = '' } = kinds[type] ?? {}
  const isNotice = label === '通知公告' && sameId(msg_type, 1)
  return {
    name: isForm ? form_title : title,
    kind: isForm ? title : label,
    picture: img || `/static/image/${isNotice ? 'tz' : picture}.png`,
  }
}
