import type { SupplierGroup } from '../types/formField'
import type { InCompany } from '../types/place'
import { get, post } from './operation'

/** Groups of suppliers. */
export const libraries = {
  creatSupplierGroup: post<InCompany & { group_name: string }, { info: SupplierGroup }>('/api/supplier/add_group'),
  delSupplierGroup: post('/api/supplier/del_group'),
  editSupplierGroup: post('/api/supplier/edit_group'),
  getSupplierGroupList: get<InCompany, { list: SupplierGroup[]; count?: number }>('/api/supplier/group_list'),
  sortSupplierGroup: post('/api/supplier/save_group_sort'),
}
