import { readList } from './readList'
import type { Id } from './reply'

/** A further fact of a purchase or of a quote. Records keep the whole list, also what isn't in use. */
export interface Extra {
  name: string
  label: string
  /** In use. */
  show: boolean
  options?: ExtraOption[]
  /** On 供应商, which has no options; without an id it was typed in. */
  supplierId?: Id | null
  supplierName?: string | null
  /** Quotes say twice how an entry looks. */
  title?: string
  type?: string
}

export interface ExtraOption {
  type: 'boolean' | 'number' | 'text' | 'string'
  value: boolean | number | string | null
  placeholder?: string
  prop?: string
  inputType?: string
}

const yesOrNo = { type: 'boolean', value: null } as const

/** What can be said about a purchase besides its quantity and price. */
export const purchaseExtras = (): Extra[] => [
  { name: '运费', label: '是否含运费', show: false, options: [{ ...yesOrNo }] },
  {
    name: '含税',
    label: '是否含税',
    show: false,
    options: [{ ...yesOrNo }, { type: 'number', value: null, placeholder: '税率' }],
  },
  ...(['品牌', '附加费', '备注'] as const).map((name): Extra => {
    const type = name === '附加费' ? 'number' : 'text'
    return { name, label: name, show: false, options: [{ type, value: null, placeholder: '请输入' }] }
  }),
  { name: '供应商', label: '供应商', show: false, supplierId: null, supplierName: null },
]

/** What can be said about a quote besides its price. */
export const quoteExtras = (): Extra[] => [
  {
    name: '运费',
    title: '含运费',
    type: 'radio',
    label: '是否含运费',
    show: false,
    options: [{ prop: 'freight', ...yesOrNo }],
  },
  {
    name: '含税',
    title: '含税',
    type: 'radio-text',
    label: '是否含税',
    show: false,
    options: [
      { prop: 'tax', ...yesOrNo },
      { prop: 'taxNum', type: 'number', inputType: 'number', value: 0 },
    ],
  },
  {
    name: '备注',
    type: 'textarea',
    label: '备注',
    show: false,
    options: [{ prop: 'remark', type: 'string', value: null }],
  },
]

/** The extras of a record, which keeps them as JSON text; undefined where it has none yet. */
export function readExtras(text: string | null | undefined): Extra[] | undefined {
  const extras = readList<Extra>(text)
  return extras.length ? extras : undefined
}

export function addExtra(extra: Extra): void {
  for (const option of extra.options ?? []) {
    option.value = option.type === 'boolean' ? true : option.type === 'number' ? 0 : null
  }
  extra.show = true
}

export function removeExtra(extra: Extra): void {
  for (const option of extra.options ?? []) option.value = null
  if (!extra.options) Object.assign(extra, { supplierId: null, supplierName: null })
  extra.show = false
}

/** What people read behind the label of an extra. */
export function extraText({ name, options = [], supplierName }: Extra): string {
  const [first, second] = options.map(({ value }) => value)
  switch (name) {
    case '运费':
      return first ? '含运费' : '不含运费'
    case '含税':
      return first ? `含税${(second ?? '') === '' ? '' : `${second}%`}` : '不含税'
    case '附加费':
      return Number(first) ? `${first}元` : '-'
    case '供应商':
      return supplierName || '-'
    default:
      return String(first ?? '') || '-'
  }
}

/** What is wrong with the tax rate, if anything. Nothing is, while the price is without tax. */
export function taxFault(
  extras: Extra[],
  { missing, zero = missing }: { missing: string; zero?: string },
): string | undefined {
  const tax = extras.find(({ name, show }) => show && name === '含税')
  const [isIncluded, rate] = tax?.options?.map(({ value }) => value) ?? []
  if (!tax || isIncluded === false) return
  if (String(rate ?? '').trim() === '' || !Number.isFinite(Number(rate))) return missing
  return Number(rate) === 0 ? zero : undefined
}

/** As they are stored: figures are numbers, and without tax there is no rate. */
export function extrasToStore(extras: Extra[]): Extra[] {
  return extras.map((extra) => {
    if (!extra.show || !extra.options) return extra
    const isUntaxed = extra.name === '含税' && extra.options[0]?.value === false
    const options = extra.options.map((option) =>
      option.type === 'number' ? { ...option, value: isUntaxed ? 0 : Number(option.value) } : option,
    )
    return { ...extra, options }
  })
}
