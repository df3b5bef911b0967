/*
 * Turns the lists in this module into records of suppliers, materials, labour and equipment, with
 * prices for materials and labour. Each function hands its rows to the RecordWriter, and the id
 * that comes back lets a later record cite an earlier one. The suppliers have to be added before
 * the materials, whose quotes name them.
 */
import type { Database } from '../../core/database'
import { nextId } from '../../core/ids'
import { day, nth, seconds, whole, type RecordWriter } from './writer'

/**
 * The id is that of the record in 供应商库, by which quotes cite the supplier.
 */
export interface Supplier {
  id: number
  name: string
}

/**
 * The name is put together from name, model and unit, such as "螺纹钢 HRB400E 吨". Sizes are not in
 * it, so the id is what tells materials apart.
 */
export interface Material {
  id: number
  name: string
  unit: string
  price: number
}

const suppliers: [group: string, names: string[], products: string][] = [
  ['钢材', ['宏盛钢材贸易有限公司', '杭钢物资配送中心', '金源金属材料有限公司'], '螺纹钢、盘螺、型钢'],
  [
    '混凝土',
    ['永固混凝土有限公司', '城北商品混凝土有限公司', '三和预拌砂浆有限公司'],
    '商品混凝土、预拌砂浆',
  ],
  ['砌体', ['新筑加气砌块厂', '兴业页岩砖厂'], '加气混凝土砌块、页岩多孔砖'],
  ['防水保温', ['雨盾防水材料有限公司', '恒暖保温材料有限公司', '蓝盾密封胶厂'], '防水卷材、岩棉板、密封胶'],
  [
    '机电',
    ['华立电缆有限公司', '通达管业有限公司', '明光灯饰照明有限公司', '顺安消防器材有限公司'],
    '电缆、管材、灯具',
  ],
  ['装饰', ['美居瓷砖有限公司', '森林木业有限公司', '亮彩涂料有限公司'], '瓷砖、木地板、涂料'],
  ['租赁', ['平安脚手架租赁站', '大力塔机租赁有限公司', '捷运工程机械有限公司'], '脚手架、塔吊、挖掘机'],
  ['其他', ['惠民劳保用品商行', '四方五金经营部', '东升木方模板市场'], '安全帽、五金、模板木方'],
]

const contacts = ['钱伟明', '汤佳', '冯国栋', '蒋琴', '沈浩', '韩雪', '杨勇', '朱明华']
const ratings = ['优质', '普通', '普通', '优质', '未评级', '普通', '较差', '待确认'] as const
/**
 * Records keep the word among their values and this code in check_status2, so both have to come
 * from the same rating.
 */
const ratingCodes = { 优质: 0, 普通: 1, 较差: 2, 未评级: 4, 待确认: 5 }

export function addSuppliers(db: Database, writer: RecordWriter): Supplier[] {
  // Counts on across the groups, so dates and telephone numbers don't start again with each group.
  let number = 0
  return suppliers.flatMap(([group_name, names, products], sort) => {
    const id = nextId(db)
    const group = { id, group_name }
    // The values go in by the order of the table's columns, as no names are given.
    db.run('insert into supplier_groups values (?, ?, ?, ?)', id, writer.companyId, group_name, sort)
    return names.map((name) => {
      // The number is raised here, so the lines below work with the next one. The first supplier
      // gets the rating at place 0, but with number 1 two contacts, whose telephone numbers end in
      // 1002 and 1003. The second has number 2 and one contact, ending in 1004.
      const rating = nth(ratings, number++)
      const option = [{ ...group, value: group_name, count: names.length }]
      const people = [0, 1].slice(0, 1 + (number % 2)).map((offset) => ({
        联系人: nth(contacts, number + offset),
        联系电话: String(13_900_001_000 + number * 2 + offset),
      }))
      const values = {
        供应商名称: name,
        主营产品: products,
        联系人: people,
        供应商评定: rating,
        分组: whole({ option }),
      }
      // The group's id and the rating's code also go into columns of their own, beside the values.
      const columns = { ext1: id, check_status2: ratingCodes[rating] }
      return { ...writer.add('供应商库', day(5 + number), values, columns), name }
    })
  })
}

/** Name, model, size, unit and price. */
const materials = `
螺纹钢|HRB400E|Φ12|吨|3860
螺纹钢|HRB400E|Φ16|吨|3790
螺纹钢|HRB400E|Φ25|吨|3820
盘螺|HRB400E|Φ8|吨|3950
工字钢|Q235B|25a|吨|4120
商品混凝土|C15|垫层|m³|405
商品混凝土|C30|普通|m³|462
商品混凝土|C35|P6 抗渗|m³|498
预拌砂浆|DM M10|散装|吨|315
普通硅酸盐水泥|P.O 42.5|散装|吨|430
加气混凝土砌块|A5.0 B06|600×200×200|m³|285
页岩多孔砖|MU10|240×115×90|千块|560
SBS 改性沥青防水卷材|Ⅱ型 PY|4mm|㎡|38
聚氨酯防水涂料|单组分|25kg/桶|桶|310
岩棉保温板|A 级|1200×600×80|㎡|42
挤塑聚苯板|B1 级|50mm|m³|420
电力电缆|YJV-0.6/1kV|4×95+1×50|m|268
镀锌钢管|DN100|壁厚 4.0|m|62
PPR 给水管|S3.2|DN25|m|11.5
UPVC 排水管|国标|DN110|m|21
木模板|清水|1830×915×15|张|58
木方|松木|40×90×3000|根|16.5
钢管|Φ48.3|壁厚 3.6|吨|3980
扣件|直角|GB15831|只|6.2
安全网|密目|1.8×6m|张|26
外墙砖|通体|45×95|㎡|48
抛釉地砖|防滑|800×800|㎡|76
内墙乳胶漆|净味|20L/桶|桶|420
铝合金窗|65 系列断桥|定制|㎡|680
防火门|甲级|定制 FM1021|樘|1150
`
  .trim()
  .split('\n')
  .map((line) => line.split('|') as [string, string, string, string, string])

/**
 * Adds each material with two quotes and returns the materials in the order of the list, for other
 * books to cite.
 */
export function addMaterials(writer: RecordWriter, from: Supplier[]): Material[] {
  return materials.map(([name, model, size, unit, price], number) => {
    // Only sizes that begin with 定制 count as custom made, here the window and the fire door. They
    // get 1 in check_status2, the others 0.
    const custom = size.startsWith('定制')
    const record = writer.add(
      '物料库',
      day(12 + number),
      {
        物料标准: custom ? '非标/定制品' : '标准工业品',
        物料名称: name,
        型号: model,
        规格: size,
        计量单位: unit,
      },
      { check_status2: Number(custom) },
    )
    const material = { id: record.id, name: `${name} ${model} ${unit}`, unit, price: Number(price) }
    // Two quotes, the later one a little dearer.
    for (const time of [0, 1]) {
      // The two quotes take places 7 apart in the list of suppliers: material 1 uses places 5 and
      // 12.
      const supplier = nth(from, number * 5 + time * 7)
      // The second quote comes 90 days later and is 3 percent higher: 3860 becomes 3860.00 and
      // then 3975.80. Both carry the material's id in distinct_val.
      writer.add(
        '物料单价',
        day(45 + number + time * 90),
        {
          选择物料: picked(material),
          供应商: whole({ value: supplier.name, cite_id: String(supplier.id) }),
          单价: whole({
            value: (material.price * (1 + time * 0.03)).toFixed(2),
            option: [{ label: `元/${unit}` }],
          }),
        },
        { distinct_val: material.id },
      )
    }
    return material
  })
}

/** What the picker of materials leaves with a field. */
export const picked = ({ id, name, unit }: Material) =>
  whole({ value: name, cite_id: String(id), form_unit: unit, type_value: 2 })

/**
 * Name, description, unit and price, parted by a bar, which therefore can't occur within a part.
 */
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

/**
 * Each trade gets a record of its features and, dated 40 days later, one of its price. The first
 * must be written first, because the price cites its id, as text in the field and as it is in
 * distinct_val.
 */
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
    // The gap between the checks widens from device to device: the first has days 0 and 90, the
    // last days 204 and 515. The next check is stored among the values and, through `seconds`, in
    // ext4, so both have to come from this one date.
    const next = day(90 + number * 25)
    // Three digits keep the codes in order when sorted as text, from SB-001 to SB-018.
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
