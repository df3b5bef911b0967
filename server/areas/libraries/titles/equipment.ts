/*
 * Defines the form for equipment together with its samples. The sample writer makes 18 machines
 * from a running number, so names, dates and prices come out the same pattern at each run.
 */
import { day, nth, seconds } from '../../../sample/writer'
import { area, attachments, date, money, must, radio, text, when } from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'

/**
 * Shared by both inspection dates, which add their own ids to it.
 */
const isInspected = when('是否需要检验/校准', '是')

const machines = [
  '全站仪',
  '水准仪',
  '塔式起重机',
  '施工升降机',
  '混凝土回弹仪',
  '经纬仪',
  '钢筋扫描仪',
  '柴油发电机',
]

export const equipment = template(
  11,
  '设备仪器',
  [
    text('设备名称', must),
    text('设备编号'),
    text('设备型号'),
    text('品牌'),
    radio('是否需要检验/校准', ['是', '否']),
    date('上次年检时间', { ...isInspected, id: '1733725584576' }),
    date('下次年检时间', { ...isInspected, id: '1710831235421' }),
    money('设备价格'),
    date('购买时间'),
    text('销售商名称'),
    text('联系方式'),
    area('备注'),
    attachments(),
  ],
  {
    ofCompany: true,
    naming: ['设备编号', '设备名称'],
    sample(writer) {
      for (let number = 0; number < 18; number++) {
        // Used twice: as the date in the field and, in seconds, in ext4. It runs from day(90) for
        // the first machine to day(515) for the last.
        const next = day(90 + number * 25)
        const code = `SB-${String(number + 1).padStart(3, '0')}`
        const values = {
          设备名称: nth(machines, number),
          设备编号: code,
          品牌: nth(['南方', '徐工', '中联', '海创'], number),
          上次年检时间: day(number * 12),
          下次年检时间: next,
          设备价格: String(12_000 + number * 3_500),
        }
        writer.add('设备仪器', day(8 + number * 2), values, { ext2: code, ext4: seconds(next) })
      }
    },
  },
)
