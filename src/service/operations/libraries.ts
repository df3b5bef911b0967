import type { Id } from '../reply'
import type { SupplierGroup } from '../types/formField'
import type { Rights } from '../types/formRecord'
import type { InCompany } from '../types/place'
import { create, get, post, replaceValue } from './operation'

/** Groups of suppliers. */
export const libraries = {
  creatSupplierGroup: create<InCompany & { group_name: string }, { id: Id; info: SupplierGroup }>('/api/supplier/add_group'),
  /** It starts from how many suppliers the group has: they go out of it. */
  delSupplierGroup: replaceValue<{ id: Id }>('/api/supplier/del_group'),
  editSupplierGroup: replaceValue<{ id: Id; group_name: string }>('/api/supplier/edit_group'),
  getSupplierGroupList: get<InCompany, { list: SupplierGroup[]; count?: number } & Partial<Rights>>('/api/supplier/group_list'),
  /** The groups as JSON text, in their new order. */
  sortSupplierGroup: post<{ sortList: string }>('/api/supplier/save_group_sort'),
}
