import type { PurchaseContractRef } from '@/areas/forms/picks'
import { readFields } from '@/areas/forms/readFields'
import type { PurchaseOrder } from '@/service/types/purchaseOrder'

/** The supply contract of an order, as its editor and its page name it. */
export function contractIn(contract: PurchaseOrder['contract_info']): PurchaseContractRef | undefined {
  if (!contract) return
  const field = readFields(contract.data_object)
  const supplier = ['供应商', '1710834161079']
  return {
    contractId: contract.id,
    contractName: field(['合同名称', '1710834150633']),
    contractNum: field(['合同编号', '1710834144910']),
    contractTemplateId: contract.form_id,
    supplierName: field(supplier),
    supplierId: field.find(supplier)?.cite_id,
  }
}
