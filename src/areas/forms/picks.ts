import type { Id } from '@/service/reply'
import type { DriveFile } from '@/service/types/formField'

/** What the picker pages hand back. */

export interface PickedMaterial {
  name: string
  fullName: string
  icon?: string
  /** 1 made to order, 2 a standard product. */
  type?: number
  form_model: string
  form_size: string
  form_unit: string
  id: Id
  /** The template of the record. */
  form_id: Id
}

export interface PickedLabourFeature {
  name: string
  name1: string
  id: Id
  formId: Id
}

export interface PickedContract {
  name: string
  /** Its state, counted from 1. */
  type: number
  num: string
  supplierName: string
  id: Id
  form_id: Id
  supplierId?: Id
}

export interface PickedSupplier {
  name: string
  name1: string
  type: number | string
  num: string
  id: Id
  formId: Id
}

/** The supply contract of a purchase. */
export interface PurchaseContractRef {
  contractId: Id
  contractName: string
  contractNum: string
  contractTemplateId: Id
  supplierName: string
  supplierId?: Id
}

export interface InvoiceFolderRef {
  name: string
  id: Id
}

/** The material of a price; its `form_id` is the material's record. */
export interface MaterialSpec {
  form_id: Id
  form_model: string
  form_size: string
  form_unit: string
}

/** The material that a new price is for, with the whole unit of the price. */
export interface PresetMaterial {
  name: string
  id: Id
  unit: string
}

/** A choice by the kind under which the record form passes it on. */
export interface Picks {
  选择材料: Partial<PickedMaterial & PickedLabourFeature & PickedContract> & { name: string; id: Id }
  供应商: PickedSupplier
  网盘文件: DriveFile[]
  发票夹: InvoiceFolderRef
}

export type PickKind = keyof Picks
