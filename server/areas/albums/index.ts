/*
 * Answers the reading operations on albums and passes the changing ones to the functions in write.
 * Rights are worked out for the whole project department when listing, and for the single album
 * when showing one, and they go out together with the data. Both answers shape their albums with
 * rowOf, so list and detail agree on the common fields.
 */
import type { AlbumPhoto, AlbumRow } from '../../../src/service/types/album'
import { allows } from '../../../src/service/rights'
import { projectOf, workspaceOf } from '../../core/access'
import { stateOf } from '../../core/changes'
import type { CallOf, Family } from '../../core/family'
import { paged } from '../../core/paging'
import { refuse } from '../../core/reply'
import { mayDo, requireView, rightsOn } from '../../core/rights'
import { showTime } from '../../core/time'
import { followOf } from '../messages/follows'
import { albumColumns, ALBUMS, albumTables, findAlbum, photosOf, rightsOnAlbum, type Album } from './album'
import { addToAlbum, createAlbum, editAlbum, removeAlbum } from './write'

/** Photos of the site, in albums of a project department. */
export const albumsFamily: Family = {
  tables: albumTables,
  // An id without an album skips the rights and gives back the empty result of the lookup.
  seeRecord(call, id) {
    const album = findAlbum(call.db, id)
    if (album) rightsOnAlbum(call, album)
    return album
  },
  nameRecord(db, id) {
    const album = findAlbum(db, id)
    return album && { title: ALBUMS, name: album.title }
  },
  operations: {
    getSnapshotAuth: (call) => ({
      is_visit: allows(rightsOn(call, projectOf(call), ALBUMS), 'view') ? 1 : 0,
    }),

    snapshotList: (call) => {
      const at = projectAlone(call)
      // Whoever only chooses among albums needs no photos, and isn't refused: without the right there are his own.
      const isChoice = call.params.text('is_auth') !== '1'
      const rights = isChoice ? rightsOn(call, at, ALBUMS) : requireView(call, at, ALBUMS)
      // The second value decides how much is seen. Bound as 0 it is in (0, created_by) for every
      // row; bound as user 7 it matches only rows that 7 created.
      const page = paged<Album>(call.db, call.params, {
        columns: albumColumns,
        from: 'albums where project_id = ? and ? in (0, created_by)',
        order: 'updated_at desc, id desc',
        values: [at.projectId, mayDo(rights, at, 'view') ? 0 : call.user.id],
      })
      const rows = page.data.map((album) => rowOf(album, isChoice ? [] : photosOf(call.db, album.id)))
      return { ...page, data: rows, ...rights }
    },

    snapshotInfo: (call) => {
      const album = findAlbum(call.db, call.params.id('id')) ?? refuse('该相册不存在或已删除')
      const rights = rightsOnAlbum(call, album)
      const is_focus = followOf(call.db, call.user.id, album.id) ? 1 : 0
      // latest is the stored number of seconds, while rowOf formats the same moment for display.
      const states = { updatetime: stateOf(call.db, album.id), latest: album.updated_at }
      return { ...rowOf(album, photosOf(call.db, album.id)), ...states, is_focus, ...rights }
    },

    snapshotAdd: createAlbum,
    snapshotEdit: editAlbum,
    snapshotAddImg: addToAlbum,
    snapshotDelImg: removeAlbum,
  },
}

/** The list names no company: it is that of the project department. */
function projectAlone(call: CallOf<'snapshotList'>) {
  // A missing project id comes out falsy and is refused before any query.
  const projectId = call.params.id('project_id') || refuse('请先选择项目部')
  const project = call.db.get<{ company_id: number }>(
    'select company_id from projects where id = ?',
    projectId,
  )
  // A project that doesn't exist leads to company 0, and workspaceOf has to judge that.
  return workspaceOf(call, projectId, project?.company_id ?? 0)
}

/**
 * createtime is filled from updated_at, so it moves with each change of the album.
 */
const rowOf = (
  { id, title, content, username, updated_at }: Album,
  snapshot_img_arr: AlbumPhoto[],
): AlbumRow => ({ id, title, content, username, createtime: showTime(updated_at), snapshot_img_arr })
