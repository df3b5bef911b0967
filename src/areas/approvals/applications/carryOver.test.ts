/*
 * Checks which values survive when an application is filled in anew from an earlier one, one
 * control at a time.
 */
import { expect, test } from 'vitest'
import type { ApprovalControl } from '@/service/types/approvalControl'
import { carryOver } from './carryOver'

/**
 * The number is the same throughout, so type, name and options decide. Only 甲 and 乙 are offered,
 * which makes 丙 a choice that is gone.
 */
const control = (type: 'money' | 'text' | 'radio' | 'select', name: string, value?: unknown) =>
  ({ type, name, ext_id: 1, value, content: [{ hint: '', option: ['甲', '乙'] }] }) as ApprovalControl

// A renamed text keeps its value, a renamed sum doesn't. A selection left without choices becomes
// an empty string, not an empty array.
test.each<[what: string, now: ApprovalControl, earlier: ApprovalControl, value: unknown]>([
  ['keeps what was filled in', control('money', '预付款'), control('money', '预付款', '5'), '5'],
  [
    'keeps a text whose label was corrected',
    control('text', '事由（必填）'),
    control('text', '事由', '急'),
    '急',
  ],
  ['leaves another control empty', control('money', '质保金'), control('money', '预付款', '5'), ''],
  ['keeps a choice', control('radio', '类别'), control('radio', '类别', '乙'), '乙'],
  ['drops a choice that is gone', control('radio', '类别'), control('radio', '类别', '丙'), ''],
  ['drops one of several', control('select', '类别'), control('select', '类别', ['丙', '甲']), ['甲']],
  ['drops the only one', control('select', '类别'), control('select', '类别', ['丙']), ''],
])('what is applied for again %s', (_, now, earlier, value) => {
  expect(carryOver([now], [earlier])[0]!.value).toEqual(value)
})
