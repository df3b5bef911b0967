/*
 * Builds the rules of the company's libraries. Every entry of ownRules is laid over the common
 * library rules and so can override them, while its detail title gets the common ones alone,
 * without columns, prepare or a next page.
 */
import { asText, setUnit } from '../fieldValues'
import { materialUnits } from './materialUnits'
import { always } from './readers'
import type { TitleRules } from './titleRules'

/** Photos of a building site have no place in a library. */
const library = { ofCompany: true, hiddenSources: ['snapshot', 'watermark'] } satisfies TitleRules

/**
 * The material field has one of two titles, depending on the form.
 */
const isMaterial = ({ title }: { title: string }) => title === '选择材料' || title === '选择物料'

const materialPrice: TitleRules = {
  ...library,
  takes: ['distinct_val', 'selectMaterialsObj', 'selectMaterials1dy'],
  // Opened for a material: the price names it, links to it and is counted in its unit.
  prepare(fields, { given }) {
    // The later source wins: selectMaterialsObj can replace the cite_id set from distinct_val, and
    // the name of the preset is the last word on the value. Object.assign skips sources that are
    // undefined.
    const { distinct_val, selectMaterialsObj, selectMaterials1dy: preset } = given
    const material = fields.find(isMaterial)
    if (material && distinct_val) material.cite_id = String(distinct_val)
    if (material) Object.assign(material, selectMaterialsObj, preset && { value: preset.name })
    if (preset) setUnit(fields, '单价', preset.unit)
  },
  fixed: ['选择材料', '选择物料', '1710751567351'],
  units: materialUnits,
  columns: { msg_type: always(2) },
  // Repeats the link as form_id in the stored field; without a material chosen nothing is added.
  finish(fields) {
    const material = fields.find(isMaterial)
    if (material?.cite_id) Object.assign(material, { form_id: material.cite_id })
  },
}

const ownRules: Record<string, TitleRules> = {
  供应商库: {
    next: 'pages/resource/supplier/details',
    recycled: true,
    // The groups of the supplier.
    columns: {
      // Groups 3 and 8 give '3,8', and none gives '-1'. An empty text would count as unwritten in
      // saveParams, and an edit would keep the groups stored before.
      ext1: (fields) => {
        const groups = fields.flatMap((field) => (field.type === '组别' && field.option) || [])
        return groups.map((group) => group.id).join(',') || '-1'
      },
    },
    emptyRows: true,
    moreNumbers: true,
  },
  物料库: {
    next: 'pages/resource/material/details',
    recycled: true,
    fixed: ['物料名称', '型号', '规格'],
  },
  物料单价: { ...materialPrice, next: 'pages/resource/materialsPrice/details' },
  材料单价: materialPrice,
  劳务特征库: { next: 'pages/resource/labour/details' },
  劳务单价: {
    next: 'pages/resource/labourPrice/details',
    takes: ['distinct_val'],
    prepare(fields, { given }) {
      const feature = fields.find((field) => field.title === '劳务特征')
      if (feature && given.distinct_val) feature.cite_id = String(given.distinct_val)
    },
    fixed: ['劳务特征'],
    // A unit of 工日 makes the price 元/工日; without a unit it is emptied, so no bare 元/ remains.
    units: ({ 计量单位 }) => ({ 单价: 计量单位 ? `元/${asText(计量单位)}` : '' }),
    headings: { 单价: '', 计量单位: '' },
  },
  设备仪器: { next: 'pages/resource/equipment/details' },
}

/** What all project departments of a company share. Detail pages add "详情" to the titles. */
export const libraries: Record<string, TitleRules> = Object.fromEntries(
  Object.entries(ownRules).flatMap(([title, rules]) => [
    [title, { ...library, ...rules }],
    [`${title}详情`, library],
  ]),
)
