import type { PurchaseOrder } from '../../../../src/service/types/purchaseOrder'
import type { Place } from '../../../core/access'
import type { Database } from '../../../core/database'
import { fieldsOfRecord, findRecord, templateOfRecord } from '../../forms/records'

const shown = ['合同名称', '合同编号', '供应商']

/** What an order says of its supply contract, which not all of its readers may see. */
export function contractHead(
  db: Database,
  { company_id, project_id }: Place,
  id: number,
): PurchaseOrder['contract_info'] {
  const contract = findRecord(db, id)
  if (contract?.company_id !== company_id || contract.project_id !== project_id) return
  if (templateOfRecord(contract).title !== '供应合同') return
  const fields = fieldsOfRecord(db, id).filter(({ title }) => shown.includes(title))
  return { id, form_id: contract.form_id, data_object: JSON.stringify(fields) }
}
