import { whole, type Made, type RecordWriter } from '../../sample/writer'

/** Each group with its suppliers and what they sell. */
export const sellers: [group: string, names: string[], products: string][] = [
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

/** The field of a record that names a supplier. */
export function supplierNamed(writer: RecordWriter, name: string) {
  const supplier = writer.made('供应商库').find(({ values }) => values.供应商名称 === name)
  return whole({ value: name, cite_id: String(supplier?.id) })
}

/** What the picker of materials leaves with a field. */
export const picked = (material: Made) =>
  whole({
    value: nameOf(material),
    cite_id: String(material.id),
    form_unit: material.values.计量单位,
    type_value: 2,
  })

export const nameOf = ({ values }: Made) => [values.物料名称, values.型号, values.计量单位].join(' ')
