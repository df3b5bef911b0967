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
  /** The state of its title and text; `latest` is that of the whole album, which each photo changes. */
  updatetime: number
  latest: number
}

export interface SavedAlbum extends InProject {
  /** Empty for a new one. */
  id: Id
  title: string
  content: string
  /** The addresses of new photos, joined by commas. */
  imgs: string
}
