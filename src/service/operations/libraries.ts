import type { Id } from '../reply'
import type { SupplierGroup } from '../types/formField'
import type { InCompany } from '../types/place'
import { get, post } from './operation'

/** Groups of suppliers. */
export const libraries = {
  creatSupplierGroup: post<InCompany & { group_name: string }, { info: SupplierGroup }>('/api/supplier/add_group'),
  delSupplierGroup: post<{ id: Id }>('/api/supplier/del_group'),
  editSupplierGroup: post<{ id: Id; group_name: string }>('/api/supplier/edit_group'),
  getSupplierGroupList: get<InCompany, { list: SupplierGroup[]; count?: number }>('/api/supplier/group_list'),
  /** The groups as JSON text, in their new order. */
  sortSupplierGroup: post<{ sortList: string }>('/api/supplier/save_group_sort'),
}
