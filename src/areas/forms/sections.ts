/*
 * Tells by a field's title whether a section starts there, with the rules of the form title taking
 * precedence over the shared tables.
 */
import type { TitleRules } from './titleRules'

/** The fields that begin a section under a heading, and those that begin one without. */

const headings: Record<string, string> = {
  计量单位: '单位',
  供应商: '价格信息',
  单价: '价格信息',
  '是否需要检验/校准': '检验/校准信息',
  设备价格: '价格信息',
  计划开工时间: '工期 （365日历天）',
  合同数量: '合同清单材料',
  图纸数量: '图纸材料',
  询价数量: '询价信息',
  入库数量: '入库信息',
  其他信息: '其他信息',
  支出说明: '选择合同支付方式，付款记录将同步到合同详情中',
}

const gaps = new Set(
  (
    '材料名称 经办人 合同名称 质量要求 保费合计 变更时间 指令日期 申报价 库管员 借出日期 缴交日期 开票日期 开票方 ' +
    '发票号码 开票金额 计划进场时间 关联表单 相关图纸 区域/部位 确认人'
  ).split(' '),
)

/**
 * An own heading of '' counts as well, since ?? passes over only null and undefined, and so hides
 * a shared one.
 */
export const headingOf = (title: string, { headings: own = {}, ownSections }: TitleRules) =>
  own[title] ?? (ownSections ? '' : (headings[title] ?? ''))

export const hasGap = (title: string, { gaps: own = [], ownSections }: TitleRules) =>
  own.includes(title) || (!ownSections && gaps.has(title))
