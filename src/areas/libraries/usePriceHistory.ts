import { $api } from '@/service/api'
import { succeeded, type Id, type Reply } from '@/service/reply'
import type { FormRecord, FormRecordDetails } from '@/service/types/formRecord'
import { useAnswer } from '@/service/useAnswer'
import { leaveForForm } from '../forms/given'
import { readFields } from '../forms/readFields'
import { materialName } from './materialName'
import { materialField, toPrice, type MaterialPrice } from './materialPrice'
import { toMaterial } from '../forms/pickers/pickedRows'
import { pricesOf } from './priceList'
import { book as materials } from './titles/material'

export interface ListedPrice extends MaterialPrice {
  record: FormRecord
}

interface PriceHistory {
  /** The material, or one of its prices. */
  opened: FormRecordDetails
  material: Id
  name: string
  /** The newest first. */
  prices: ListedPrice[]
}

/** All prices of a material. The page may have been opened with the material or with one of its prices. */
export function usePriceHistory(id: string, distinct_val?: string) {
  async function load(): Promise<Reply<PriceHistory>> {
    const reply = await $api.getFormDetails({ id })
    if (!succeeded(reply)) return reply
    const opened = reply.data
    const field = readFields(opened.data_object)
    const isMaterial = opened.form_title === materials.title
    const cited = isMaterial ? id : opened.distinct_val || field.find(materialField)?.cite_id
    const material = distinct_val || cited || id
    const listed = await pricesOf(material)
    if (!succeeded(listed)) return listed as Reply<never>
    const prices = listed.data.data.map((record) => ({ ...toPrice(readFields(record.data_object)), record }))
    const name = isMaterial ? materialName(field) : field(materialField)
    return { ...reply, data: { opened, material, name, prices } }
  }

  return useAnswer(load)
}

/** Leaves for the record form what a new price of the material begins with. */
export function presetPrice({ opened, material, prices }: PriceHistory) {
  const field = readFields(opened.data_object)
  const latest = prices.at(-1)
  const spec = latest && readFields(latest.record.data_object).find<'数据源'>(materialField)
  const unit = field('计量单位')
  leaveForForm({
    selectMaterials1dy: {
      // As the picker names it.
      name: opened.form_title === materials.title ? toMaterial(opened).name : field(materialField),
      id: opened.id,
      unit: unit ? `元/${unit}` : toPrice(field).unit,
    },
    selectMaterialsObj: {
      form_id: spec?.form_id ?? material,
      form_model: spec?.form_model ?? field('型号'),
      form_size: spec?.form_size ?? field('规格'),
      form_unit: spec?.form_unit ?? unit,
    },
  })
}
