import type { DriveRight } from '../driveRights'
import type { Id, PagedList } from '../reply'
import type { UserId } from './personIds'
import type { InWorkspace, SizedPage } from './place'

/** 0 a shared space, 1 a folder, 2 a file. */
export type DriveType = 0 | 1 | 2

/** A space, a folder or a file of the drive. */
export interface DriveItem {
  id: Id
  name: string
  type: DriveType
  /** 0 for a space, and for the folder of an application or a record. */
  parent_id: Id
  /** 0 in the company's drive. */
  project_id: Id
  /** "img", "pdf" and so on; "folder" for a folder. */
  file_type: string
  /** Where a file is stored. */
  catalog: string
  /** In KB; that of a folder is the size of all in it. */
  size: number
  /** Where it was made, as `NewDriveItem` says it; empty where nobody did. */
  module: string
  /** Who made it. */
  user_name: string
  createtime: string
  /** 1 for a folder that the caller has pinned. */
  is_top: 0 | 1
  /** 1 where the caller has made the folder, or the space that it lies in. */
  is_creator: 0 | 1
  /** What the caller may do there. */
  get_dish_type: DriveRight
}

/** Something in the recycle bin. */
export interface DeletedItem extends DriveItem {
  /** How many days it stays there. */
  del_day: number
  /** Whether the caller may take it back, and delete it for good. */
  is_recover_auth: 0 | 1
  is_grain_del: 0 | 1
}

export interface DriveCrumb {
  id: Id
  name: string
}

/** What a folder holds; without one, what was asked for in the whole drive. */
export interface DriveListing {
  list: PagedList<DriveItem | DeletedItem>
  /** From the space or the folder of an application down to the listed folder. */
  name_arr: DriveCrumb[]
  get_dish_type: DriveRight
  is_creator: 0 | 1
  /** The application that the folder belongs to; 0 for a space. */
  menu_id: Id
  /** In KB. */
  info: { size_count: number }
}

/** "desc" and "asc" go by the order in which things came. */
export type DriveOrder = 'nameDesc' | 'sizeDesc' | 'timeDesc' | 'desc' | 'asc'

export interface DriveQuery extends InWorkspace, SizedPage {
  /** Types joined by commas. */
  types: string
  /** Without a folder: the caller's spaces, his pinned folders, or what he has looked at. */
  parent_id?: Id
  name?: string
  orderby?: DriveOrder | ''
  file_type?: string
  /** The pinned folders. */
  is_top?: 1
  /** What the caller has opened, the latest first. */
  is_look?: 1
  /** The recycle bin: of the spaces, or with `is_menu_type` of applications and records. */
  isvalid?: 0
  is_menu_type?: 1 | ''
}

/** A new space with its members, a new folder, or a file that is stored already. */
export interface NewDriveItem extends InWorkspace {
  name: string
  type: DriveType
  parent_id?: Id
  file_type?: string
  catalog?: string
  /** In KB. */
  size?: number
  /** Where it was made: 1 company drive, 2 public resources, 3 project drive, 4 elsewhere. */
  module?: Id
  /** The members of a space and their rights, each joined by commas, in one order. */
  user_ids?: string
  types?: string
}

/** What is done to the entry `id`; a move takes `move_dish_id` into the folder `dish_id`. */
interface ChangedEntry extends Partial<InWorkspace> {
  id?: Id
  is_top?: 0 | 1
  name?: string
  parent_id?: Id
  move_dish_id?: Id
  dish_id?: Id
}

/** A new name comes with the one that the page has shown. */
export type DriveChange = ChangedEntry &
  (
    | { edit_type: 'edit_name'; before: string }
    | { edit_type: 'top' | 'edit_parent' | 'del' | 'quit' | 'recover' | 'in_grain_del'; before?: undefined }
  )

/** Somebody with a right of his own in a space or a folder. */
export interface DriveMember {
  id: Id
  user_id: UserId
  username: string
  avatar: string
  /** Job and departments. */
  about: string
  get_dish_type: DriveRight
}

export interface DriveMemberList {
  list: DriveMember[]
  /** The caller's own right there. */
  get_dish_type: DriveRight
}

/** A department with its people, or somebody in it. */
export interface StaffNode {
  id: UserId
  label: string
  avatar?: string
  /** Job and departments. */
  about?: string
  /** "ente_super_admin", "proj_super_admin", "admin" or nothing. */
  position?: string
  children?: StaffNode[]
}

/** Sizes in KB, but for the whole capacity. Each total is the sum of its parts. */
export interface DriveCapacity {
  /** In GB. */
  size_sum_count: number
  company_size_total: number
  company_menu_total: number
  company_dish_total: number
  company_del_total: number
  /** Of the project department that was asked about, or of all. */
  project_size_total: number
  project_menu_total: number
  project_dish_total: number
  project_list: { id: Id; project_name: string; size_num: number }[]
}
