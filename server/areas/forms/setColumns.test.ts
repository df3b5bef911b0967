/*
 * Walks records of several titles through their changes of state by way of yc_save, then compares
 * the operation records with the sentences expected. All tests share one set of test records,
 * started once and closed at the end.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { startTestRecords } from '../../testing/testRecords'
import type { FormName } from './templates'

let books: Awaited<ReturnType<typeof startTestRecords>>
beforeAll(async () => {
  books = await startTestRecords()
})
afterAll(() => books.close())

/** What each step writes, and what the operation records then say. */
const steps: Partial<Record<FormName, [columns: object, told: string][]>> = {
  供应合同: [
    [{ check_status3: 1 }, '结束了供应合同'],
    [{ check_status3: 2, ext4: '86000' }, '结算了供应合同：¥86000'],
    [{ check_status3: 1 }, '撤销了供应合同的结算'],
    [{ check_status3: 2, ext4: '96000' }, '结算了供应合同：¥96000'],
    [{ check_status3: 1 }, '撤销了供应合同的结算'],
    [{ check_status3: 0 }, '恢复了供应合同'],
  ],
  供应商库: [
    [{ check_status: 2 }, '将供应商加入了黑名单'],
    [{ check_status: 0 }, '将供应商移出了黑名单'],
  ],
  开发票: [
    [{ check_status: 1, ext1: '2026-05-04', ext2: '沈国平' }, '填写了发票签收：2026-05-04 沈国平'],
    [{ check_status: 1, ext1: '2026-05-05', ext2: '沈国平' }, '修改了发票签收：2026-05-05 沈国平'],
  ],
  领用: [
    [{ check_status: 1, ext6: '免收款' }, '结算了领用：免收款'],
    [{ check_status: 0 }, '撤销了领用的结算'],
  ],
  修订竣工图: [
    [{ check_status: 1, check_status2: 1 }, '提交了修订竣工图的审阅'],
    [{ check_status: 3, check_status2: 0, reamrk: '缺图签' }, '退回了修订竣工图'],
    [{ check_status: 1, check_status2: 1 }, '提交了修订竣工图的审阅'],
    [{ check_status: 2, check_status2: 2 }, '确认了修订竣工图已完成'],
    [{ check_status: 0, check_status2: 0 }, '重启了竣工图的修订'],
  ],
}

test.each(Object.entries(steps))('the operation records of a %s say what was done', async (title, taken) => {
  const id = await books.add('boss', title as FormName, {}, title === '供应商库' ? { project_id: 0 } : {})
  // The order counts, because the sentence depends on the state before: check_status3 = 1 ends a
  // 供应合同 at first, but undoes its settlement when it follows 2.
  for (const [columns, told] of taken) {
    const save_data = JSON.stringify([columns])
    expect(await books.as('boss', 'yc_save', { id, save_data }), told).toMatchObject({ code: 1 })
  }
  // One page must hold the creation and all steps: the longest list has six, which makes seven of
  // ten. The answer gives the latest first, hence the reversal.
  const { data } = (await books.as('boss', 'getOperateRecord', { type: 1, unique: id, pagesize: 10 })).data
  const infos = data.map(({ info }) => info).reverse()
  expect(infos).toEqual([`新建了${title}`, ...taken.map(([, told]) => told)])
})
