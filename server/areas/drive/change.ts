/*
 * Carries out what a user does to the entries of the drive, from creating them to throwing them
 * away and bringing them back. addItem makes entries; changeItem picks a handler from a table by
 * edit_type, and the handler returns the message for the reply. Handlers look up the caller's
 * access to the entry, check its kind and his level, and then write. Levels run downwards: a
 * smaller number means more rights.
 */
import { EDITS, OWNS, ADMINISTERS } from '../../../src/service/driveRights'
import type { LetIn } from '../../../src/service/operations/operation'
import type { DriveChange, DriveType } from '../../../src/service/types/drive'
import { workspaceOf } from '../../core/access'
import { requireShown } from '../../core/changes'
import type { CallOf } from '../../core/family'
import { done, refuse, type Reply } from '../../core/reply'
import { removeForGood, requireFairMove, restore, throwAway } from './bin'
import { CAPACITY } from './capacity'
import { addEntry, FILE, FOLDER, moveEntry, renameEntry, requireDepth, SPACE, type Entry } from './entries'
import { addMembers, endForeignRights, pairsIn, removeFromTree } from './members'
import { freeName, isTaken, nameIn } from './names'
import { accessTo, mayChange, NO_RIGHT, requireLevel, type DriveAccess } from './rights'

/** In bytes, as much as a company's drive has room for. */
const LARGEST = CAPACITY * 2 ** 30

/** Makes a space, a folder, or an entry for a file that is stored already. */
export function addItem(call: CallOf<'add_dish'>): Reply<{ id: number }> {
  const type = call.params.number('type')
  const name = nameIn(call.params.text('name'))
  if (type === SPACE) return addSpace(call, name)
  if (type !== FOLDER && type !== FILE) refuse('操作有误')
  const { db, params } = call
  // The caller needs EDITS on the parent. The new entry takes its company, project and root from
  // there, not from the call's parameters.
  const { path, entry: folder } = requireLevel(accessTo(call, params.id('parent_id')), EDITS)
  if (folder.type === FILE) refuse('请选择文件夹')
  requireDepth(call, path)
  const at = { companyId: folder.company_id, projectId: folder.project_id }
  // The folder of a record is stored with the first entry in it.
  if (!folder.parent_id && !db.get('select 1 from drive_items where id = ?', folder.id)) {
    addEntry(call, at, folder)
  }
  const place = { parent_id: folder.id, root_id: folder.root_id, module: moduleIn(call) }
  if (type === FOLDER) {
    const { lostSave } = call
    // The entry of lostSave is left out of the comparison, or a repeated attempt would clash with
    // the folder it made before.
    if (isTaken(db, folder.id, name, lostSave?.id)) refuse('已有同名的文件或文件夹')
    if (!lostSave?.id) return done('创建成功', { id: addEntry(call, at, { ...place, type, name }) })
    // He has corrected its name before he tried again.
    renameEntry(db, requireInside(accessTo(call, lostSave.id)), name)
    lostSave.isReplaced = true
    return done('创建成功', { id: lostSave.id })
  }
  // A file whose name is taken gets a free one, where a folder is refused. The size is multiplied
  // by 1024 and held between 0 and LARGEST: 1.5 becomes 1536 bytes, -2 becomes 0.
  const id = addEntry(call, at, {
    ...place,
    type,
    name: freeName(db, folder.id, name, type),
    file_type: params.text('file_type'),
    catalog: addressIn(params.text('catalog')),
    bytes: Math.min(Math.max(Math.round(params.number('size') * 1024), 0), LARGEST),
  })
  return done('上传成功', { id })
}

/**
 * One digit from 1 to 4, else empty: '12' gives ''.
 */
const moduleIn = ({ params }: CallOf<'add_dish'>) => /^[1-4]$/.exec(params.text('module'))?.[0] ?? ''

/** Nothing that a tap on the file would run. */
const addressIn = (text: string) => (/^(https?:\/)?\/[^/]/i.test(text) ? text : refuse('文件尚未上传'))

/**
 * A repeated attempt keeps the id and renames the space, which the caller must still own. The
 * owner's row is inserted for a new space alone, and before the other members are added.
 */
function addSpace(call: CallOf<'add_dish'>, name: string): Reply<{ id: number } & LetIn> {
  const at = workspaceOf(call)
  const { db, user, lostSave } = call
  const id = lostSave?.id ?? addEntry(call, at, { type: SPACE as DriveType, name, module: moduleIn(call) })
  if (lostSave?.id) {
    renameEntry(db, requireLevel(accessTo(call, id), OWNS).entry, name)
    lostSave.isReplaced = true
  } else db.run('insert into drive_members values (?, ?, ?)', id, user.id, OWNS)
  const { missing, let_in } = addMembers(call, { id, company_id: at.companyId }, pairsIn(call), OWNS)
  return done(`创建成功${missing}`, { id, let_in })
}

type ChangeCall = CallOf<'edit_dish'>

/**
 * Each handler does its work and returns the message. Restoring and deleting for good return
 * nothing, so the comma operator supplies their text.
 */
const changes: Record<DriveChange['edit_type'], (call: ChangeCall) => string> = {
  top: pin,
  edit_name: rename,
  edit_parent: move,
  del: remove,
  quit: leave,
  recover: (call) => (restore(call, call.params.id('id')), '恢复成功'),
  in_grain_del: (call) => (removeForGood(call, call.params.id('id')), '删除成功'),
}

export function changeItem(call: ChangeCall): Reply {
  const type = call.params.text('edit_type')
  // Own keys alone: 'toString' would otherwise be found on the prototype and called.
  if (!Object.hasOwn(changes, type)) refuse('操作有误')
  return done(changes[type as DriveChange['edit_type']](call))
}

const asked = (call: ChangeCall) => accessTo(call, call.params.id('id'))

/** Each user has pins of his own. */
function pin(call: ChangeCall): string {
  const { entry } = asked(call)
  // Being let in is enough to pin, no right to edit is needed. A folder without a parent is
  // refused.
  if (entry.type !== FOLDER || !entry.parent_id) refuse('只能置顶文件夹')
  const isPinned = call.params.text('is_top') === '1'
  call.db.run(
    isPinned
      ? 'insert or ignore into drive_pins (user_id, item_id) values (?, ?)'
      : 'delete from drive_pins where user_id = ? and item_id = ?',
    call.user.id,
    entry.id,
  )
  return isPinned ? '置顶成功' : '已取消置顶'
}

function rename(call: ChangeCall): string {
  const access = asked(call)
  const { entry } = access
  const name = nameIn(call.params.text('name'))
  if (entry.type === SPACE) requireLevel(access, ADMINISTERS)
  else requireInside(access)
  // Entries without a parent aren't compared, so two spaces may share a name. The entry's own id
  // is left out, so its present name doesn't count as taken.
  if (entry.parent_id && isTaken(call.db, entry.parent_id, name, entry.id)) refuse('已有同名的文件或文件夹')
  renameEntry(call.db, entry, requireShown(call, entry.id, entry.name, name))
  return '修改成功'
}

/** A file or a folder that the caller may change. The folder of an application goes with the application. */
function requireInside(access: DriveAccess): Entry {
  if (!access.entry.parent_id) refuse('该文件夹不能修改')
  return mayChange(access) ? access.entry : refuse(NO_RIGHT)
}

function move(call: ChangeCall): string {
  const { db, params } = call
  const source = accessTo(call, params.id('move_dish_id'))
  const entry = requireInside(source)
  const target = accessTo(call, params.id('dish_id'))
  const folder = requireLevel(target, EDITS).entry
  if (folder.type === FILE || folder.company_id !== entry.company_id) refuse('请选择文件夹')
  // A folder moved below itself would form a loop cut off from its root: if the target's path is
  // 3, 5, 9, entry 5 can't go there.
  if (target.path.some(({ id }) => id === entry.id)) refuse('不能移动到自身或其子文件夹中')
  // In the same folder there is nothing to do, and freeName isn't asked about a name that the
  // entry itself holds. The checks for a real move come before moveEntry, so a refusal leaves the
  // entry in place.
  if (folder.id !== entry.parent_id) {
    requireFairMove(call, source, target)
    requireDepth(call, target.path, entry.id)
    moveEntry(db, entry, folder, freeName(db, folder.id, entry.name, entry.type))
    // Runs after the move, and just when the entry has come under another root; a move within one
    // space leaves the rights alone.
    if (folder.root_id !== entry.root_id) endForeignRights(call, target)
  }
  return '移动成功'
}

/**
 * Dissolving a space takes its owner; for anything else the right to change it will do. The entry
 * goes to the bin, from where restore can bring it back.
 */
function remove(call: ChangeCall): string {
  const access = asked(call)
  if (access.entry.type === SPACE) requireLevel(access, OWNS)
  else requireInside(access)
  throwAway(call.db, access.entry)
  return '删除成功'
}

function leave(call: ChangeCall): string {
  const { entry, level } = asked(call)
  if (entry.type !== SPACE) refuse('操作有误')
  if (level === OWNS) refuse('超级管理员不能退出空间，可以解散空间')
  const { db, user } = call
  // Having access doesn't prove that there is a row in drive_members, so the row is looked up by
  // itself.
  const isMember = db.get('select 1 from drive_members where item_id = ? and user_id = ?', entry.id, user.id)
  if (!isMember) refuse('您不是该空间的成员')
  removeFromTree(call, entry.id, call.user.id)
  return '退出成功'
}
