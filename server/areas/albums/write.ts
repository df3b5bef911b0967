/*
 * Creates, edits, extends and deletes albums. Work on an existing album begins with albumFor,
 * which checks the right to the deed, and a change ends in noteChange, which stamps the row,
 * records the operation and tells others. A creation whose answer got lost comes in again as a
 * creation, but is turned into a correction of the album already stored.
 */
import type { Id } from '../../../src/service/reply'
import { projectOf, type Place } from '../../core/access'
import { replacing, requireLatest, timeAfter } from '../../core/changes'
import type { Call, CallOf } from '../../core/family'
import { insert } from '../../core/insert'
import { withoutParams } from '../../core/paging'
import { done, refuse, type Reply } from '../../core/reply'
import { requireRight } from '../../core/rights'
import { now } from '../../core/time'
import { endFollows } from '../messages/follows'
import { tellDeed } from '../messages/tell'
import { noteOnce, noteOperation } from '../../core/operationRecords'
import { addPhotos, albumFor, ALBUMS, photosOf, type Album } from './album'

const addressesIn = ({ params }: CallOf<'snapshotAddImg'>) => params.texts('imgs')

type Content = Pick<Album, 'title' | 'content'>

export function createAlbum(call: CallOf<'snapshotAdd'>): Reply<{ id: Id }> {
  const { params } = call
  const at = projectOf(call)
  requireRight(call, at, ALBUMS, 'add')
  const album = { title: params.required('title', '请输入相册名称'), content: params.text('content') }
  const place = { company_id: at.companyId, project_id: at.projectId }
  // Set when an earlier try of this save did store the album. The caller then needs the right to
  // correct it as well as the right to add, and gets the same id back.
  const known = call.lostSave?.id
  if (known) {
    correctAlbum(call, albumFor(call, known, 'correct'), album)
    return done('保存成功', { id: known })
  }
  return done('保存成功', { id: storeAlbum(call, place, album, addressesIn(call)) })
}

/**
 * Asks for no more than db and user, so sample data can be stored without a call. The time goes to
 * both the row and its history entry, which lets an album be dated in the past.
 */
export function storeAlbum(
  { db, user }: Pick<Call, 'db' | 'user'>,
  place: Place,
  { title, content }: Content,
  photos: string[],
  time = now(),
): number {
  const by = { created_by: user.id, updated_by: user.id, updated_at: time }
  const id = insert(db, 'albums', { ...place, title, content, ...by })
  addPhotos(db, id, photos)
  noteOperation({ db, user }, place, id, '新建了随手拍', time)
  return id
}

export function editAlbum(call: CallOf<'snapshotEdit'>): Reply {
  const { db, params } = call
  const album = albumFor(call, params.id('id'), 'correct')
  const title = params.required('title', '请输入相册名称')
  // Photos come from many, and collide with nothing here.
  replacing(call, album.id)
  // The album id in the condition keeps a photo of another album from being deleted by its id,
  // since rights were checked for this album alone.
  for (const photo of params.ids('del_img_ids')) {
    db.run('delete from album_photos where id = ? and album_id = ?', photo, album.id)
  }
  changeAlbum(call, album, { title, content: params.text('content') }, addressesIn(call))
  return done('保存成功')
}

function changeAlbum(
  call: CallOf<'snapshotAdd'>,
  album: Album,
  { title, content }: Content,
  added: string[],
): void {
  call.db.run('update albums set title = ?, content = ? where id = ?', title, content, album.id)
  addPhotos(call.db, album.id, added)
  noteChange(call, album, '编辑了随手拍')
}

/** The photos of a new album whose answer got lost are those of the next try, until others have added some. */
function correctAlbum(call: CallOf<'snapshotAdd'>, album: Album, content: Content): void {
  // This can refuse the save, so it comes before any photo is deleted.
  replacing(withoutParams(call), album.id)
  const wanted = addressesIn(call)
  const stored = photosOf(call.db, album.id)
  // If the caller changed the album last, stored 1, 2 against wanted 1, 3 deletes 2 and adds 3. If
  // somebody else did, nothing is deleted and only 3 is added. Photos are compared by address, so
  // those that stay keep their ids.
  const gone = album.updated_by === call.user.id ? stored.filter(({ img }) => !wanted.includes(img)) : []
  for (const { id } of gone) call.db.run('delete from album_photos where id = ?', id)
  const added = wanted.filter((address) => !stored.some(({ img }) => img === address))
  changeAlbum(call, album, content, added)
}

export function addToAlbum(call: CallOf<'snapshotAddImg'>): Reply {
  const album = albumFor(call, call.params.id('id'), 'correct')
  const addresses = addressesIn(call)
  // Without this an empty request would still stamp the album and record an operation.
  if (!addresses.length) refuse('请选择图片')
  addPhotos(call.db, album.id, addresses)
  noteChange(call, album, '添加了照片')
  return done('添加成功')
}

export function removeAlbum(call: CallOf<'snapshotDelImg'>): Reply {
  const album = albumFor(call, call.params.id('id'), 'delete')
  requireLatest(call, album)
  call.db.run('delete from albums where id = ?', album.id)
  // The photos go with the album through the cascade of their table, but follows have to be ended
  // explicitly.
  endFollows(call.db, album.id)
  return done('删除成功')
}

/**
 * The stamp is written each time, even when no new entry is noted, because correctAlbum relies on
 * updated_by to see whether others have been here. Only a newly noted entry sends a message.
 */
function noteChange(call: Call, album: Album, info: string): void {
  call.db.run(
    'update albums set updated_by = ?, updated_at = ? where id = ?',
    ...[call.user.id, timeAfter(album.updated_at), album.id],
  )
  const { id, title } = album
  // Photos come one by one.
  if (!noteOnce(call, album, id, info)) return
  tellDeed(call, { kind: ALBUMS, id, place: album, name: title }, info, [album.created_by])
}
