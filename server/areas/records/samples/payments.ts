/*
 * Generates three sets of sample records side by side: progress payments, deposits and revised
 * as-built drawings. One loop of 22 rows writes one of each, all on the same date. The row number
 * also decides how far a record has got, with the earlier rows further along.
 */
import { day, nth, seconds, type RecordWriter } from '../../../sample/writer'

const deposits = [
  '投标保证金',
  '履约保证金',
  '农民工工资保证金',
  '塔吊租赁押金',
  '临时用电押金',
  '场地占用押金',
]
const revisions = ['地下室平面图修订', '给排水立管位置修订', '电气桥架走向修订', '门窗表修订', '屋面排水修订']

/** What is declared, deposited and drawn anew on the way to the settlement. */
export function addPayments(writer: RecordWriter): void {
  for (let number = 0; number < 22; number++) {
    const date = day(58 + number * 13)
    // Steps of 7 modulo 22 give 22 different sums between 1,850,000 and 4,853,000.
    const declared = 1_850_000 + ((number * 7) % 22) * 143_000
    const values = { 申报金额: String(declared), 申报时间: date, 备注: `第 ${number + 1} 期工程进度款` }
    const approval = {
      check_status: 1,
      price2: Math.round(declared * 0.96),
      ext1: day(66 + number * 13),
      ext3: '已按现场进度核定',
    }
    // From row 18 on the spread receives false and adds nothing, so the last four payments carry
    // no approval. Row 3 declares 4,853,000 and is approved at 96 %, 4,658,880.
    writer.add('工程款报审', date, values, { price1: declared, ...(number < 18 && approval) })

    const due = day(240 + number * 12)
    const amount = 5_000 * (1 + ((number * 5) % 22))
    const deposit = {
      描述: `${nth(deposits, number)}${number < deposits.length ? '' : ` ${Math.floor(number / deposits.length) + 1}`}`,
      经办人: '许敏',
      联系方式: '13800000009',
      缴交金额: String(amount),
      缴交日期: date,
      应结退日期: due,
    }
    writer.add('保证金/押金', date, deposit, { ext2: seconds(due), ext3: amount, ext4: seconds(date) })

    // Rows 0 to 11 get the pair 2 and 2, 12 to 15 get 1 and 1, 16 and 17 get 3 and 0, the rest 0
    // and 0.
    const [state, stage] = number < 12 ? [2, 2] : number < 16 ? [1, 1] : number < 18 ? [3, 0] : [0, 0]
    const revision = {
      修订内容: `${nth(['1 号楼', '2 号楼', '3 号楼', '地下室'], number)}${nth(revisions, number)}`,
      描述: '依据设计变更单修订。',
    }
    writer.add('修订竣工图', date, revision, { check_status: state, check_status2: stage })
  }
}
