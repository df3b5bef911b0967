import type { Id } from '../reply'
import type { InWorkspace } from '../types/place'
import { post } from './operation'

type FolderQuery = InWorkspace & { parent_id: Id; types?: string }

/** The company drive. */
export const drive = {
  add_dish: post('/api/dish/add_dish'),
  add_dish_staff: post('/api/dish/add_dish_staff'),
  getQvbankCompanyInfo: post('/api/dish/company_info'),
  del_dish_staff: post('/api/dish/del_dish_staff'),
  getDepartmentList: post('/api/dish/departmentList'),
  aboutQvbank: post('/api/dish/dish_size'),
  qvBankInfo: post('/api/dish/dish_size'),
  dish_staff_list: post('/api/dish/dish_staff_list'),
  del_dish: post('/api/dish/edit_dish'),
  edit_dish: post('/api/dish/edit_dish'),
  dish_list: post<FolderQuery, { info: { size_count: number } }>('/api/dish/list'),
  getBalance: post<FolderQuery, { info: { size_count: number } }>('/api/dish/list'),
  look_dish: post('/api/dish/look_dish'),
  staff_list: post('/api/dish/staff_list'),
  user_cut_auth: post('/api/dish/user_cut_auth'),
}
