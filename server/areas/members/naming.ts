import { replacing, requireShown } from '../../core/changes'
import type { Call } from '../../core/family'
import { nextId } from '../../core/ids'
import { done, refuse } from '../../core/reply'

const LONGEST_NAME = 30

/** The departments of a company, or the groups of a project department. */
interface Places {
  table: 'departments' | 'project_groups'
  owner: 'company_id' | 'project_id'
  ownerId: number
  word: '部门' | '分组'
}

/** Gives one the name that is sent; without an id it is a new one, or that of a first try whose answer got lost. */
export function namePlace(
  call: Call<'name' | 'before'>,
  { table, owner, ownerId, word }: Places,
  given: number,
) {
  const { db, params, lostSave } = call
  const known = given || lostSave?.id || 0
  const name = params.required('name', `请输入${word}名称`)
  if (name.length > LONGEST_NAME) refuse(`${word}名称不能超过${LONGEST_NAME}个字`)
  const isTaken = db.get(
    `select 1 from ${table} where ${owner} = ? and name = ? and id <> ?`,
    ownerId,
    name,
    known,
  )
  if (isTaken) refuse(`该${word}名称已存在`)
  if (!known) {
    const id = nextId(db)
    db.run(`insert into ${table} (id, ${owner}, name) values (?, ?, ?)`, id, ownerId, name)
    return done('添加成功', { id })
  }
  const place = db.get<{ name: string }>(
    `select name from ${table} where id = ? and ${owner} = ?`,
    known,
    ownerId,
  )
  if (!place) refuse(`该${word}已不存在`)
  db.run(`update ${table} set name = ? where id = ?`, requireShown(call, known, place.name, name), known)
  return done('修改成功', { id: known })
}

export function deletePlace(call: Call<'updatetime'>, { table, owner, ownerId, word }: Places, id: number) {
  const { db } = call
  if (!db.get(`select 1 from ${table} where id = ? and ${owner} = ?`, id, ownerId))
    refuse(`该${word}已不存在`)
  replacing(call, id)
  db.run(`delete from ${table} where id = ?`, id)
  return done('删除成功')
}
