/*
 * Fills the supplier and material libraries with samples and returns what is needed to refer to
 * them. Suppliers come first, for addMaterials looks among them for the sellers of a material, and
 * the name of the group joins the two. Each material then gets its own record and two price
 * records that cite its id and a supplier's.
 */
import type { Database } from '../../../core/database'
import { nextId } from '../../../core/ids'
import { day, nth, whole, type RecordWriter } from '../../../sample/writer'

export interface Supplier {
  id: number
  name: string
  /** What it sells, which is also the group where it stands. */
  group: string
}

export interface Material {
  id: number
  name: string
  unit: string
  price: number
}

/**
 * The group names have to match the first column of the materials table letter for letter, or a
 * material finds no sellers.
 */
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
const ratingCodes = { 优质: 0, 普通: 1, 较差: 2, 未评级: 4, 待确认: 5 }

export function addSuppliers(db: Database, writer: RecordWriter): Supplier[] {
  // Runs on across the groups, so that ratings, contacts and phone numbers don't start again with
  // each one.
  let number = 0
  return suppliers.flatMap(([group, names, products], sort) => {
    const id = nextId(db)
    db.run('insert into supplier_groups values (?, ?, ?, ?)', id, writer.companyId, group, sort)
    return names.map((name) => {
      // The number is raised right here, and the lines below see the raised one. The first
      // supplier is rated with 0 but goes on with 1: it gets two contacts, taken at 1 and 2, with
      // phone numbers ending in 002 and 003, and is dated day(6).
      const rating = nth(ratings, number++)
      const option = [{ id, group_name: group, value: group, count: names.length }]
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
      // Group and rating stand in columns as well as in the fields; regroup finds the suppliers of
      // a group by ext1.
      const columns = { ext1: id, check_status2: ratingCodes[rating] }
      return { ...writer.add('供应商库', day(5 + number), values, columns), name, group }
    })
  })
}

/** Who sells it, name, model, size, unit and price. */
const materials = `
钢材|螺纹钢|HRB400E|Φ12|吨|3860
钢材|螺纹钢|HRB400E|Φ16|吨|3790
钢材|螺纹钢|HRB400E|Φ25|吨|3820
钢材|盘螺|HRB400E|Φ8|吨|3950
钢材|工字钢|Q235B|25a|吨|4120
混凝土|商品混凝土|C15|垫层|m³|405
混凝土|商品混凝土|C30|普通|m³|462
混凝土|商品混凝土|C35|P6 抗渗|m³|498
混凝土|预拌砂浆|DM M10|散装|吨|315
混凝土|普通硅酸盐水泥|P.O 42.5|散装|吨|430
砌体|加气混凝土砌块|A5.0 B06|600×200×200|m³|285
砌体|页岩多孔砖|MU10|240×115×90|千块|560
防水保温|SBS 改性沥青防水卷材|Ⅱ型 PY|4mm|㎡|38
防水保温|聚氨酯防水涂料|单组分|25kg/桶|桶|310
防水保温|岩棉保温板|A 级|1200×600×80|㎡|42
防水保温|挤塑聚苯板|B1 级|50mm|m³|420
机电|电力电缆|YJV-0.6/1kV|4×95+1×50|m|268
机电|镀锌钢管|DN100|壁厚 4.0|m|62
机电|PPR 给水管|S3.2|DN25|m|11.5
机电|UPVC 排水管|国标|DN110|m|21
其他|木模板|清水|1830×915×15|张|58
其他|木方|松木|40×90×3000|根|16.5
租赁|钢管|Φ48.3|壁厚 3.6|吨|3980
租赁|扣件|直角|GB15831|只|6.2
其他|安全网|密目|1.8×6m|张|26
装饰|外墙砖|通体|45×95|㎡|48
装饰|抛釉地砖|防滑|800×800|㎡|76
装饰|内墙乳胶漆|净味|20L/桶|桶|420
装饰|铝合金窗|65 系列断桥|定制|㎡|680
装饰|防火门|甲级|定制 FM1021|樘|1150
`
  .trim()
  .split('\n')
  .map((line) => line.split('|') as [string, string, string, string, string, string])

export function addMaterials(writer: RecordWriter, from: Supplier[]): Material[] {
  return materials.map(([group, name, model, size, unit, price], number) => {
    const sellers = from.filter((supplier) => supplier.group === group)
    // Both 定制 and 定制 FM1021 count as custom, which makes check_status2 1 instead of 0.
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
    // The size isn't part of the name: the first three rows all read 螺纹钢 HRB400E 吨, so prices have
    // to cite the id.
    const material = { id: record.id, name: `${name} ${model} ${unit}`, unit, price: Number(price) }
    // Two quotes, the later one a little dearer.
    for (const time of [0, 1]) {
      const supplier = nth(sellers, number + time)
      // For the first row the quotes come to 3860.00 at day(45) and 3975.80 at day(135).
      writer.add(
        '物料单价',
        day(45 + number + time * 90),
        {
          选择物料: picked(material),
          税率: '13',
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
