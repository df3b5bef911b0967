/*
 * Describes the requests of the drive: its items, their members, its capacity and its listings.
 * Members go in parallel texts, so `user_ids` '7,9' with `types` '1,2' gives 7 the 1 and 9 the 2;
 * sorting or filtering one text alone would shift the rights. del_dish and edit_dish post the same
 * type to the same path, so only the content of the DriveChange tells a deletion from an edit.
 */
import type { Id, PagedList } from '../reply'
import type { DriveCapacity, DriveChange, DriveListing, DriveMemberList, DriveOrder, DriveQuery, NewDriveItem, StaffNode } from '../types/drive'
import type { InCompany, InWorkspace, Search, SizedPage, WantedPage } from '../types/place'
import type { ProjectEntry } from '../types/session'
import { create, post, replaceValue, type LetIn } from './operation'

// Several people and their rights travel in two texts, joined by commas and in one order.
type Members = { dish_id: Id; user_ids: string }
/**
 * Name and logo keep the types of ProjectEntry, but the key is `id`.
 */
type DriveProject = Pick<ProjectEntry, 'project_name' | 'logo'> & { id: Id }

/** The company drive. */
export const drive = {
  add_dish: create<NewDriveItem, { id: Id }>('/api/dish/add_dish'),
  add_dish_staff: post<Members & { types: string }, LetIn>('/api/dish/add_dish_staff'),
  getQvbankCompanyInfo: post('/api/dish/company_info'),
  del_dish_staff: post<Members>('/api/dish/del_dish_staff'),
  getDepartmentList: post<InCompany & WantedPage & { orderby?: DriveOrder | '' }, PagedList<DriveProject>>('/api/dish/departmentList'),
  aboutQvbank: post<InWorkspace, DriveCapacity>('/api/dish/dish_size'),
  qvBankInfo: post<InWorkspace, DriveCapacity>('/api/dish/dish_size'),
  dish_staff_list: post<{ dish_id: Id; chird_dish_id?: Id }, DriveMemberList>('/api/dish/dish_staff_list'),
  del_dish: post<DriveChange>('/api/dish/edit_dish'),
  edit_dish: post<DriveChange>('/api/dish/edit_dish'),
  dish_list: post<DriveQuery, DriveListing>('/api/dish/list'),
  getBalance: post<Omit<DriveQuery, keyof WantedPage> & WantedPage, DriveListing>('/api/dish/list'),
  look_dish: post<InWorkspace & { dish_id: Id }>('/api/dish/look_dish'),
  staff_list: post<InWorkspace & Search & SizedPage & { type: 1 }, StaffNode[]>('/api/dish/staff_list'),
  user_cut_auth: replaceValue<Members & { types: string }>('/api/dish/user_cut_auth'),
}
