/*
 * Describes forms 50 to 58 as plain data: each entry gives a number, a name, the fields in their
 * order and the options. The field builders run once, when the module loads, and nothing here
 * reads or writes records. The three purchase forms are put together from one shared run of
 * fields, and two of them also name 采购订单 as their application. The `naming` lists refer to fields
 * by their labels, so a renamed label has to be changed there too.
 */
import {
  area,
  attachments,
  date,
  group,
  links,
  money,
  must,
  number,
  person,
  picked,
  radio,
  rows,
  text,
} from '../forms/templates/fields'
import { template } from '../forms/templates/template'

/**
 * The last `must` belongs to the list as a whole, while those inside belong to single fields of a
 * row.
 */
const orderItems = rows(
  '订单项',
  '添加订单项',
  [picked('名称/规格', must), number('需求数量', must), text('品牌'), text('其他说明')],
  must,
)
/**
 * Spread into forms 52, 53 and 54, so a change here reaches all three; each adds its own fields
 * before or after.
 */
const order = [date('计划进场时间'), orderItems, area('备注')]

/**
 * Serves both as the id of the group 合同清单 and as the prefix of its five fields, as in
 * `1742369535368-1742370291367`, so changing it changes six ids.
 */
const BILL = '1742369535368'

/** Purchasing and the stock of a project department. */
export const materials = [
  template(
    50,
    '量价对比',
    [
      picked('选择物料', { ...must, id: '1710833400023' }),
      text('品牌', { id: '1710833437448' }),
      text('工程量单位', { id: '1761272878751' }),
      group(
        '合同清单',
        [
          number('清单数量', { id: `${BILL}-1742370291367` }),
          text('单位', { id: `${BILL}-1742370379942` }),
          money('清单单价', { id: `${BILL}-1742370392118` }),
          number('图纸数量', { id: `${BILL}-1763358022428` }),
          money('控制单价', { id: `${BILL}-1763358077516` }),
        ],
        { id: BILL },
      ),
      area('备注', { id: '1710833526354' }),
      attachments({ id: '1710833536784' }),
    ],
    { naming: ['选择物料'] },
  ),
  template(
    51,
    '供应合同',
    [
      text('合同编号'),
      text('合同名称', must),
      picked('供应商', must),
      radio('合同类型', ['固定总价', '固定单价', '其他'], must),
      money('合同价'),
      text('标签', { id: '1710834091029' }),
      person('经办人'),
      area('备注'),
      links(),
      attachments(),
    ],
    { naming: ['合同编号', '合同名称'] },
  ),
  template(52, '采购订单', [...order, attachments()], { naming: ['计划进场时间'] }),
  template(53, '合同采购', [picked('合同', must), ...order, links(), attachments()], {
    application: '采购订单',
    naming: ['合同', '计划进场时间'],
  }),
  template(54, '零星采购', [...order, links(), attachments()], {
    application: '采购订单',
    naming: ['计划进场时间'],
  }),
  template(
    55,
    '库存',
    [
      picked('名称/规格', must),
      number('入库数量', must),
      date('入库日期', must),
      person('库管员'),
      person('采购员'),
      person('验收人'),
      area('备注'),
      attachments(),
    ],
    { naming: ['名称/规格'] },
  ),
  template(
    56,
    '借用/归还',
    [
      text('借用方', must),
      text('借用人'),
      text('联系电话'),
      date('借出日期', must),
      date('计划归还'),
      rows('物资', '添加物资', [picked('名称/规格', must), number('借出数量', must)]),
      area('备注'),
      attachments(),
    ],
    { naming: ['借用方', '借出日期'] },
  ),
  template(
    57,
    '领用',
    [
      date('领用日期', must),
      text('领用方', must),
      text('领用人'),
      text('联系方式'),
      rows('物资', '添加物资', [picked('名称/规格', must), number('领用数量', must), money('待结费用')]),
      area('备注'),
      attachments(),
    ],
    { naming: ['领用方', '领用日期'] },
  ),
  template(
    58,
    '余料信息',
    [
      date('统计日期', must),
      person('经办人'),
      text('联系电话'),
      rows('余料信息', '添加余料', [
        text('名称/规格', must),
        number('剩余数量', must),
        text('单位'),
        text('其他说明'),
      ]),
      area('备注'),
      attachments(),
    ],
    { naming: ['统计日期', '经办人'] },
  ),
]
