import type { Id } from '../reply'
import type { Rights } from './formRecord'
import type { MemberRecord } from './member'

/** A group of applications. */
export interface MenuCategory {
  id: Id
  title: string
  list: MenuItem[]
}

/** In an application whose content is a drive folder: 1 administers it, 2 edits, 3 downloads; 0 has no access. */
export type DriveLevel = 0 | 1 | 2 | 3

/** A member's rights on one application: codes on a regular one, a level on one that is a drive folder. */
export interface ApplicationRights extends Rights {
  build_auth: DriveLevel
}

export interface MenuItem extends Partial<ApplicationRights> {
  id: Id
  /** Also the key to the application's list page. */
  title: string
  /** The icon's address. */
  img: string
  /** "qvbank" for an application whose content is a drive folder. */
  menu_type: string
  /** That folder; 0 when there is none. */
  dish_id: Id
  /** 1 for one that the company has made itself, which can be renamed and deleted. */
  is_del: 0 | 1
  /** 1 in use, 2 paused; none for the company's own, which can't be paused. */
  menu_auth?: 1 | 2
  /** 1 among the user's favourites. */
  is_menu_use: 0 | 1
  /** 0 when the user hid it from the workbench. */
  is_menu_show: 0 | 1
  /** 1 when the user may not open it. */
  no_auth: 0 | 1
}

/** The company's applications and those of its project departments; groups without any are left out. */
export interface ApplicationList {
  resource: MenuCategory[]
  itemResource: MenuCategory[]
}

export interface AnsweredApplications extends ApplicationList {
  /** With the applications that a member has: which state of his rights they show. */
  updatetime?: number
}

/** Which of the applications are listed. */
export interface ApplicationQuery {
  /** Those that are in use, for whoever works with them. */
  is_hidden?: 0 | 1
  /** Those that the caller manages. */
  admin_hidden?: '1'
  /**
   * With a member: the drive applications (1) or the regular ones (2) that he could still get, or those that he has (3
   * and 4), with his rights.
   */
  is_auth_type?: Id
  menu_user_id?: Id
  /** Who is to have the same rights as that member, on the applications of 3 or 4. */
  copy_user_id?: Id
  /** His own rights as the page has shown them, where it has. */
  updatetime?: number
}

/** Somebody who may use an application, with his rights on it. */
export interface ApplicationMember extends Omit<MemberRecord, 'auth'>, ApplicationRights {}

export interface NoticeSettings {
  /** Messages of the application reach the user. */
  is_inform: 0 | 1
  /** They come without a sound. */
  is_disturb: 0 | 1
}

export interface ApplicationSettings {
  title: string
  img: string
  /** 1 in use, 2 paused. */
  status: 1 | 2
  content: NoticeSettings
}

/** The applications of a group, and what the user hears of each. */
export interface MenuNotices {
  id: Id
  title: string
  list: { id: Id; title: string; content: NoticeSettings }[]
}
