import type { Params } from '../httpClient'
import type { SupplierGroup } from '../types/formField'
import { get, post } from './operation'

/** Groups of suppliers. */
export const libraries = {
  creatSupplierGroup: post<Params, { info: SupplierGroup }>('/api/supplier/add_group'),
  delSupplierGroup: post('/api/supplier/del_group'),
  editSupplierGroup: post('/api/supplier/edit_group'),
  getSupplierGroupList: get<Params, { list: SupplierGroup[] }>('/api/supplier/group_list'),
  sortSupplierGroup: post('/api/supplier/save_group_sort'),
}
