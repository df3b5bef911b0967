import type { Id } from '../reply'

/** A group of applications. */
export interface MenuCategory {
  id: Id
  title: string
  list: MenuItem[]
}

export interface MenuItem {
  id: Id
  /** Also the key to the application's list page. */
  title: string
  /** The icon's address. */
  img: string
  /** "qvbank" for an application whose content is a drive folder. */
  menu_type: string
  /** That folder; 0 when there is none. */
  dish_id: Id
  /** 1 among the user's favourites. */
  is_menu_use: 0 | 1
  /** 0 when the user hid it from the workbench. */
  is_menu_show: 0 | 1
  /** 1 when the user may not open it. */
  no_auth: 0 | 1
}

/** The company's applications and those of its project departments. */
export interface ApplicationList {
  resource: MenuCategory[]
  itemResource: MenuCategory[]
}
