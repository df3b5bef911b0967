/*
 * Fills the libraries of labour features, labour prices and equipment with samples. Each row of
 * the table yields a feature first and then a price that refers to it by id, while the equipment
 * is worked out from a running number.
 */
import { day, nth, seconds, whole, type RecordWriter } from '../../../sample/writer'

const labour = `
钢筋工|钢筋制作绑扎，含场内运输|吨|980
木工|胶合板模板制安，层高 3.6m 以内|㎡|52
混凝土工|泵送浇筑、振捣、收光|m³|38
砌筑工|加气块墙体砌筑，含构造柱马牙槎|m³|260
抹灰工|内墙水泥砂浆抹灰 20 厚|㎡|22
架子工|落地双排脚手架搭拆|㎡|24
防水工|SBS 卷材热熔铺贴单层|㎡|14
油漆工|内墙乳胶漆一底两面|㎡|13
镶贴工|地砖铺贴 800×800|㎡|42
水电工|住宅户内水电预埋安装|㎡|36
电焊工|钢结构现场焊接|工日|420
杂工|场地清理、材料转运|工日|240
塔吊司机|持证操作，每日 10 小时|工日|380
信号工|塔吊指挥|工日|280
测量工|轴线、标高测设|工日|360
门窗安装工|铝合金窗安装打胶|㎡|45
`
  .trim()
  .split('\n')
  .map((line) => line.split('|') as [string, string, string, string])

export function addLabour(writer: RecordWriter): void {
  labour.forEach(([name, feature, unit, price], number) => {
    const { id } = writer.add('劳务特征库', day(20 + number), {
      劳务名称: name,
      特征描述: feature,
      计量单位: unit,
    })
    const values = {
      劳务特征: whole({ value: name, cite_id: String(id) }),
      计量单位: unit,
      单价: whole({ value: price, option: [{ label: `元/${unit}` }] }),
      特征描述: feature,
      工作内容: `${feature}，工完场清。`,
    }
    // Repeats the id that cite_id holds as text, so that the column too leads from the price to
    // its feature.
    writer.add('劳务单价', day(60 + number), values, { distinct_val: id })
  })
}

const equipment = [
  '全站仪',
  '水准仪',
  '塔式起重机',
  '施工升降机',
  '混凝土回弹仪',
  '经纬仪',
  '钢筋扫描仪',
  '柴油发电机',
]

export function addEquipment(writer: RecordWriter): void {
  for (let number = 0; number < 18; number++) {
    const next = day(90 + number * 25)
    // Padded to three digits: number 0 gives SB-001 and 17 gives SB-018. The column ext2 gets the
    // same code.
    const code = `SB-${String(number + 1).padStart(3, '0')}`
    const values = {
      设备名称: nth(equipment, number),
      设备编号: code,
      品牌: nth(['南方', '徐工', '中联', '海创'], number),
      上次年检时间: day(number * 12),
      下次年检时间: next,
      设备价格: String(12_000 + number * 3_500),
    }
    writer.add('设备仪器', day(8 + number * 2), values, { ext2: code, ext4: seconds(next) })
  }
}
