/*
 * Defines the forms of the libraries that a company's projects share: suppliers, materials, their
 * prices, labour and equipment. Each template joins a number and a title with its fields in order
 * and the options that go for the whole form, such as the fields that name a record. The two forms
 * for material prices come from one function, and the number of a template is what records carry
 * as form_id.
 */
import {
  area,
  attachments,
  date,
  folded,
  group,
  later,
  lines,
  money,
  must,
  number,
  picked,
  radio,
  rows,
  supplierGroups,
  text,
  when,
} from '../forms/templates/fields'
import { template } from '../forms/templates/template'

/**
 * Named like the option, so that each template can pass it in shorthand.
 */
const ofCompany = true

/**
 * The rate depends on the answer 含税 and the freight on 不含运费. Those words have to stay the same as
 * the choices of the radio above each, or the condition can't be met.
 */
const priceDetails = group('附加信息', [
  radio('是否含税', ['含税', '不含税']),
  number('税率', { ...when('是否含税', '含税'), unit: '%' }),
  radio('是否含运费', ['含运费', '不含运费']),
  money('运费', when('是否含运费', '不含运费')),
])

/**
 * The two price forms differ in number, title and the name of the field that picks the material.
 * That name is used twice, for the field and in naming, so both have to change together. The
 * application is 物料单价 for both, whatever the title.
 */
const materialPrice = (id: number, title: string, material: string) =>
  template(
    id,
    title,
    [
      picked(material, { ...must, id: '1710751567351' }),
      picked('供应商', must),
      text('品牌'),
      money('单价', must),
      priceDetails,
      area('备注'),
      attachments(),
    ],
    { ofCompany, application: '物料单价', naming: [material, '供应商'] },
  )

/** What all project departments of a company share. */
export const libraries = [
  template(
    5,
    '供应商库',
    [
      text('供应商名称', { ...must, id: '1710314654934' }),
      text('主营产品', { id: '1710314666805' }),
      supplierGroups('分组', { ...later, id: '1742960905009' }),
      rows('联系人', '添加联系人', [text('联系人'), text('联系电话', { screate: '是' })], {
        id: '1710751032306',
      }),
      radio('供应商评定', ['优质', '普通', '较差', '黑名单', '未评级', '待确认'], {
        ...later,
        value: '未评级',
      }),
      folded('开票信息', [text('纳税人识别号'), text('开户银行'), text('银行账号'), text('注册地址')]),
      lines('其他信息', { ...later, id: '1742955409142' }),
      attachments(),
    ],
    { ofCompany, naming: ['供应商名称'] },
  ),
  template(
    6,
    '物料库',
    [
      radio('物料标准', ['标准工业品', '非标/定制品'], { ...must, id: '1710417588267' }),
      text('物料名称', { ...must, id: '1710417711626' }),
      text('型号', { id: '1710417729756' }),
      text('规格', { id: '1710417730074' }),
      text('计量单位', { ...must, id: '1710417730258' }),
      area('备注', later),
      attachments(),
    ],
    { ofCompany, naming: ['物料名称', '型号', '规格'] },
  ),
  materialPrice(7, '物料单价', '选择物料'),
  materialPrice(8, '材料单价', '选择材料'),
  template(
    9,
    '劳务特征库',
    [text('劳务名称', must), area('特征描述'), text('计量单位'), area('备注', later), attachments()],
    { ofCompany, naming: ['劳务名称'] },
  ),
  template(
    10,
    '劳务单价',
    [
      picked('劳务特征', { ...must, id: '1710322471900' }),
      text('计量单位', { id: '1741923493897' }),
      money('单价', { ...must, id: '1710322512487' }),
      area('特征描述', { id: '1741923877080' }),
      area('计算规则', { id: '1741923892607' }),
      area('工作内容', { id: '1741923909471' }),
      lines('其他信息', { id: '1742177176662' }),
      attachments({ id: '1741924069815' }),
    ],
    { ofCompany, naming: ['劳务特征'] },
  ),
  template(
    11,
    '设备仪器',
    [
      text('设备名称', must),
      text('设备编号'),
      text('设备型号'),
      text('品牌'),
      radio('是否需要检验/校准', ['是', '否']),
      date('上次年检时间', { ...when('是否需要检验/校准', '是'), id: '1733725584576' }),
      date('下次年检时间', { ...when('是否需要检验/校准', '是'), id: '1710831235421' }),
      money('设备价格'),
      date('购买时间'),
      text('销售商名称'),
      text('联系方式'),
      area('备注'),
      attachments(),
    ],
    { ofCompany, naming: ['设备编号', '设备名称'] },
  ),
]
