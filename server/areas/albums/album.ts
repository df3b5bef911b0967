/*
 * Defines the tables of albums and their photos, and the lookups, permission check and photo
 * inserts that the other album modules build on. Rights are worked out from the place of an album
 * and its creator, so the row has to be loaded before they can be known. albumFor does both in
 * that order, and code that changes an existing album gets it from there, naming the deed it is
 * about to do.
 */
import type { AlbumPhoto } from '../../../src/service/types/album'
import type { Rights } from '../../../src/service/types/formRecord'
import { allows, type Deed } from '../../../src/service/rights'
import type { Place } from '../../core/access'
import type { Database } from '../../core/database'
import type { Call } from '../../core/family'
import { nextId } from '../../core/ids'
import { refuse } from '../../core/reply'
import { rightsOnRecord } from '../../core/rights'

/** The application whose rights count. */
export const ALBUMS = '随手拍'

export interface Album extends Place {
  id: number
  title: string
  content: string
  created_by: number
  updated_at: number
  updated_by: number
  /** Of whoever changed it last. */
  username: string
}

export const albumTables = `
  create table if not exists albums (
    id integer primary key,
    company_id integer not null references companies on delete cascade,
    project_id integer not null references projects on delete cascade,
    title text not null,
    content text not null default '',
    created_by integer not null,
    updated_by integer not null,
    updated_at integer not null default (unixepoch())
  );
  create index if not exists albums_of_project on albums (project_id);
  create index if not exists albums_of_company on albums (company_id);

  create table if not exists album_photos (
    id integer primary key,
    album_id integer not null references albums on delete cascade,
    img text not null
  );
  create index if not exists photos_of_album on album_photos (album_id);
`

/**
 * updated_by is no foreign key, so an album can outlast the user who changed it last; the name is
 * then an empty string instead of null.
 */
export const albumColumns = `id, company_id, project_id, title, content, created_by, updated_at, updated_by,
  coalesce((select username from users where users.id = updated_by), '') as username`

export const findAlbum = (db: Database, id: number) =>
  db.get<Album>(`select ${albumColumns} from albums where id = ?`, id)

export const rightsOnAlbum = (call: Call, album: Album): Rights =>
  rightsOnRecord(call, album, ALBUMS, album.created_by)

/** The album, for those who may do this with it. */
export function albumFor(call: Call, id: number, deed: Deed): Album {
  // refuse doesn't return, so from here on the album is known to exist.
  const album = findAlbum(call.db, id) ?? refuse('该相册不存在或已删除')
  if (!allows(rightsOnAlbum(call, album), deed)) refuse('您暂无权限，请联系管理员')
  return album
}

export const photosOf = (db: Database, albumId: number) =>
  db.all<AlbumPhoto>('select id, img from album_photos where album_id = ? order by id', albumId)

/** Photos keep their ids for good: those that were picked for a record are known by them. */
export function addPhotos(db: Database, albumId: number, addresses: string[]): void {
  for (const img of addresses) {
    // The id comes from nextId because SQLite may give a plain integer primary key out again: if
    // photo 7 were the highest and got deleted, the next insert could become 7 too.
    db.run('insert into album_photos (id, album_id, img) values (?, ?, ?)', nextId(db), albumId, img)
  }
}
