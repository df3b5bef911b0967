/*
 * Maps each record title to the rules that the form code asks for: the page that comes next, links
 * to other titles, extra columns for a save and hooks over the values. `useFollowing` runs `units`
 * when a value that it reads has changed.
 */
import { asText } from '../fieldValues'
import { materialUnits } from './materialUnits'
import { always, sum, text } from './readers'
import type { TitleRules } from './titleRules'

/**
 * Both kinds of purchase open the same page; `type` in the query tells them apart, 2 for 合同采购 and
 * 1 for 零星采购.
 */
const purchase = (type: 1 | 2): TitleRules['next'] => {
  return ({ id }) => ({ route: 'pages/project/settlement/purchase_order/details', query: { id, type } })
}

/** Purchasing and the stock of a project department. */
export const materials: Record<string, TitleRules> = {
  量价对比: {
    next: 'pages/project/settlement/drawing_sampling/details',
    typedPicks: true,
    fromPick: ({ form_unit }) => ({ 单位: form_unit }),
    // Stands after the spread, so that it wins over a 图纸数量 from `materialUnits`.
    units: (values) => ({ ...materialUnits(values), 图纸数量: asText(values.单位) }),
  },

  供应合同: {
    next: 'pages/project/settlement/supply_contract/details',
    required: { 合同价: ({ 合同类型 }) => 合同类型 === '固定总价' },
    columns: {
      msg_type: always(2),
      history_key: always('标签'),
      // Only null or undefined falls through to 标签; an empty text from 分组 would stay.
      history_val: (fields) => text('分组')(fields) ?? text('标签')(fields),
    },
    links: ['量价对比', '询价比价'],
    ownSections: true,
    gaps: ['合同编号', '经办人'],
  },

  采购订单: { next: 'pages/project/settlement/purchase_order/details', rowName: '订单' },

  合同采购: {
    next: purchase(2),
    takes: ['purchaseObj'],
    // Changes the 合同 field in place; without that field or a given `purchaseObj` nothing happens.
    finish(fields, { given }) {
      const contract = fields.find((field) => field.title === '合同')
      if (contract && given.purchaseObj) Object.assign(contract, { purchaseObj: given.purchaseObj })
    },
    links: ['量价对比', '询价比价'],
  },
  零星采购: { next: purchase(1), links: ['量价对比', '询价比价', '供应合同'] },

  库存: {
    next: 'pages/project/settlement/stock/details',
    // The alarm value, which is set on the detail page.
    columns: { ext4: (_, { stored }) => stored?.ext4 || '0' },
    neverDeleted: true,
  },

  '借用/归还': {
    next: 'pages/project/settlement/borrowing_returning/details',
    onePerson: true,
    rowName: '物资',
    hints: { 计划归还: () => '选择计划归还日期后，到期前讲会被标记' },
  },

  领用: {
    next: 'pages/project/settlement/collecting/details',
    columns: { price1: sum('物资', '待结费用') },
    onePerson: true,
    rowName: '物资',
  },

  余料信息: { next: 'pages/project/settlement/material_statistics/details', onePerson: true },
}
