import { moneyKinds } from '@/service/moneyKinds'
import { savedStanding, supplierRatings } from '@/service/supplierStanding'
import type { FormField } from '@/service/types/formField'
import { savedState } from '@/service/visaState'
import { secondsOf, textOf } from '../fieldValues'
import type { FormStart, SavedColumns } from '../titleRules'

type FieldRule = (field: FormField, start: FormStart, columns: SavedColumns) => SavedColumns

const place = (field: FormField, ...choices: string[]) => {
  const position = choices.indexOf(textOf(field))
  return position < 0 ? undefined : position
}
const seconds = (field: FormField) => secondsOf(textOf(field))
const links = (field: FormField) => ({ cite_id: textOf(field) === '设计变更单' ? '' : textOf(field) })

/** What a field keeps of its own beside its value, by its title: some pages read it there and not in a column. */
export const fieldMarks: Record<string, (field: FormField) => object> = {
  类别: (field) => ({
    check_status:
      field.type === '单选框' || field.type === '下拉框'
        ? place(field, ...field.option.map(({ value = '' }) => value))
        : undefined,
  }),
  合同类型: (field) => ({ check_status2: place(field, '固定单价', '固定总价', '其他') }),
  物料标准: (field) => ({ check_status: textOf(field) === '非标/定制品' ? '1' : '0' }),
  关联表单: links,
  关联供应合同: links,
  申报金额: (field) => ({ declare_price: textOf(field) }),
}

/** The columns that a field writes by its title, whatever the form. Later fields overrule earlier ones. */
export const fieldColumns: Record<string, FieldRule> = {
  类别: fieldMarks.类别!,
  合同类型: fieldMarks.合同类型!,
  关联表单: links,
  关联供应合同: links,
  类型: (field) => ({ check_status: textOf(field) === '收文' ? 1 : 2 }),
  物料标准: (field) => ({ check_status2: textOf(field) === '非标/定制品' ? '1' : '0' }),

  供应商评定: (field, { stored }) => {
    const rating = String(place(field, ...supplierRatings) ?? '')
    return { check_status2: rating, check_status: String(savedStanding(stored?.check_status, rating)) }
  },

  申报价: (field) => ({ price1: textOf(field), check_status2: String(savedState(textOf(field))) }),
  申报金额: (field) => ({ price1: textOf(field) }),
  签证天数: (field) => ({ cost_num: textOf(field) }),
  编号: (field) => ({ cost_num: 'addPrice' in field ? field.addPrice : undefined }),

  // Money comes in or goes out, never both.
  收支类型: (field) => ({ check_status: place(field, '', '收入', '支出') }),
  收款金额: (field, _, { check_status }) =>
    check_status === moneyKinds.income.status ? { price1: textOf(field), price2: '' } : {},
  支出金额: (field, _, { check_status }) =>
    check_status === moneyKinds.expense.status ? { price1: '', price2: textOf(field) } : {},
  交易账户: (field) => ({ ext5: textOf(field) }),
  开票方: (field) => ({ ext3: textOf(field) }),
  收票方: (field) => ({ ext5: textOf(field) }),
  发票夹名称: (field) => ({ ext4: textOf(field) }),

  借出日期: (field) => ({ ext2: seconds(field) }),
  计划归还: (field) => ({ ext3: seconds(field) }),
  统计日期: (field) => ({ ext3: seconds(field) }),
  用工日期: (field) => ({ ext5: seconds(field) }),
  使用日期: (field) => ({ ext5: seconds(field) }),
  设备编号: (field) => ({ ext2: textOf(field) }),
  下次年检时间: (field) => ({ ext4: seconds(field) }),
  '名称/规格': (field) => ({ ext1: field.cite_id }),
}
