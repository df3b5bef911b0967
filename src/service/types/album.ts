import type { Id } from '../reply'
import type { Rights } from './formRecord'
import type { InProject } from './place'

export interface AlbumPhoto {
  id: Id
  /** The stored address. */
  img: string
}

/** Photos of a site that belong together. */
export interface AlbumRow {
  id: Id
  title: string
  content: string
  /** Who changed it last, and when. */
  username: string
  createtime: string
  snapshot_img_arr: AlbumPhoto[]
}

export interface AlbumRecord extends AlbumRow, Rights {
  /** The caller follows it. */
  is_focus: 0 | 1
}

export interface SavedAlbum extends InProject {
  /** Empty for a new one. */
  id: Id
  title: string
  content: string
  /** The addresses of new photos, joined by commas. */
  imgs: string
}
