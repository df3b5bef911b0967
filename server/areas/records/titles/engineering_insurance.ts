/*
 * Defines the form 工程保险 for insurance policies, named by 保单名称, with 20 samples. What goes into
 * ext3 is the end of the cover in seconds, not the day of the record.
 */
import { day, nth, seconds, whole } from '../../../sample/writer'
import { area, attachments, date, entries, money, must, text } from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'

const insurers = ['平安财产保险杭州分公司', '人保财险滨江支公司', '太平洋产险浙江分公司']
const policies = [
  '建筑工程一切险',
  '建筑施工人员团体意外险',
  '第三者责任险',
  '安全生产责任险',
  '施工机具损失险',
]
const cover = [
  { value1: '意外身故伤残', value2: '800000' },
  { value1: '意外医疗', value2: '80000' },
]

export const insurances = template(
  23,
  '工程保险',
  [
    text('保单名称', must),
    text('承保公司'),
    text('保险单号'),
    date('开始时间'),
    date('截止时间'),
    money('保费合计'),
    entries('保障内容及保额'),
    area('备注'),
    attachments(),
  ],
  {
    naming: ['保单名称'],
    sample(writer) {
      for (let number = 0; number < 20; number++) {
        // The end moves on by 21 per sample and the start by 6, so the span grows from 110 for the
        // first to 395 for the last.
        const end = day(130 + number * 21)
        const insured = nth(['1-3号楼', '5-8号楼', '地下室', '配套用房'], number)
        const values = {
          保单名称: `${nth(policies, number)}（${insured}）`,
          承保公司: nth(insurers, number),
          保险单号: `PICC3301${String(26_000_131 + number * 977)}`,
          开始时间: day(20 + number * 6),
          截止时间: end,
          保费合计: String(18_600 + number * 4_350),
          保障内容及保额: whole({ option: cover }),
        }
        // The record's own day lies two before 开始时间: 18 against 20 for number 0.
        writer.add('工程保险', day(18 + number * 6), values, { ext3: seconds(end) })
      }
    },
  },
)
