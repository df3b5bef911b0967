import { handover } from '@/app/navigation/handover'
import type { DriveItem } from '@/service/types/drive'
import type { PickedMaterial, PickedSupplier, PurchaseContractRef } from '../picks'

/** What the picker pages give to pages that aren't record forms. */
export const chosenSupplier = handover<PickedSupplier>('selectSupplier')
export const chosenMaterial = handover<PickedMaterial>('selectMaterials')
export const chosenContract = handover<PurchaseContractRef>('purchaseObj')
export const chosenDrawings = handover<DriveItem[]>('selectQvbanks')
