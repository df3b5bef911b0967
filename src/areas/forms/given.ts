import { keepInWindow, storageRemove, storageSet, storageTake } from '@/platform/storage'
import type { Id } from '@/service/reply'
import type {
  InvoiceFolderRef,
  MaterialSpec,
  PickKind,
  Picks,
  PresetMaterial,
  PurchaseContractRef,
} from './picks'

/** What a record belongs to: given when its form was opened, or picked in it. Other forms never see it. */
export interface Given {
  /** The library record of a price. */
  distinct_val?: Id
  selectMaterialsObj?: MaterialSpec
  selectMaterials1dy?: PresetMaterial
  /** The folder of an invoice. */
  invoice?: InvoiceFolderRef
  /** The supply contract of a purchase. */
  purchaseObj?: PurchaseContractRef
  /** The supply contract that is paid for. */
  contractId?: Id
}

/** The picker pages write more keys than the one that a form reads. */
const passing = [
  'distinct_val',
  'selectMaterialsObj',
  'selectMaterials1dy',
  'invoice',
  'purchaseObj',
  'contractId',
  'select_distinct_val',
]

/** Takes what the opener left in storage for this form, and clears away what was meant for another one. */
export function takeGiven(wanted: (keyof Given)[] = []): Given {
  const given = Object.fromEntries(wanted.map((key) => [key, takeObject(key) || undefined])) as Given
  storageRemove(...passing)
  return given
}

const handBackKeys: [key: string, kind: PickKind][] = [
  ['selectMaterials', '选择材料'],
  ['selectSupplier', '供应商'],
  ['selectQvbanks', '网盘文件'],
  ['invoice', '发票夹'],
]

const allKeys = [...passing, ...handBackKeys.map(([key]) => key)]
keepInWindow(...allKeys)

/** Leaves values for a form, or for the picker page that it opens. */
export function leaveForForm(values: { [key: string]: unknown }) {
  for (const [key, value] of Object.entries(values)) storageSet(key, value)
}

/** Clears away what nobody has taken. */
export const forgetPicks = () => storageRemove(...allKeys)

/** Takes what the picker pages have left and passes it on, one after the other. What no field wants is gone then. */
export function handBackPicks(update: <Kind extends PickKind>(pick: Picks[Kind], kind: Kind) => void) {
  for (const [key, kind] of handBackKeys) {
    const pick = takeObject<Picks[typeof kind]>(key)
    if (pick) update(pick, kind)
  }
  storageRemove(...passing)
}

/** Some pages store an object as the JSON text of it. */
export function takeObject<Value>(key: string): Value | '' {
  const value = storageTake<Value | string>(key)
  if (typeof value !== 'string' || !/^[[{]/.test(value)) return value as Value
  try {
    return JSON.parse(value) as Value
  } catch {
    return ''
  }
}
