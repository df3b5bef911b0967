import type { FormField } from '../../../src/service/types/formField'
import type { LinkedForm, LinkedFormGroup } from '../../../src/service/types/linkedForms'
import { nameOfRecord, placeOfRecord, type Place } from '../../core/access'
import type { Call } from '../../core/family'
import { idsIn, readJson } from '../../core/params'
import { isAllowed, refuse } from '../../core/reply'
import type { Columns } from './columns'
import { allFields, fieldOf } from './fields'
import { isLinkGroup } from './fieldShape'

/** Each deletion looks into all that refers to what it deletes. */
const MOST_CITED = 300

type Cited = Pick<Columns, 'cite_id'>
type LinksField = Extract<FormField, { type: '添加数据源' }>

/** The records that a record refers to, by its column and by its fields. */
export function citedIds({ cite_id }: Cited, fields: FormField[]): number[] {
  const linked = idsOf(linksIn(fields))
  return idsIn([cite_id, ...linked, ...allFields(fields).map((field) => field.cite_id ?? '')].join())
}

const idsOf = (groups: LinkedFormGroup[] = []) => groups.flatMap(({ checked = [] }) => checked.map(Number))

const checkCount = (ids: unknown[]) => {
  if (ids.length > MOST_CITED) refuse(`最多关联${MOST_CITED}条记录`)
}

/** Leaves a record only these of the ones that it refers to. */
function keepCited(record: Cited, fields: FormField[], stays: (id: number) => boolean): void {
  const only = (ids: unknown) =>
    String(ids ?? '')
      .split(',')
      .filter((id) => stays(Number(id)))
      .join()
  record.cite_id = only(record.cite_id)
  for (const field of allFields(fields)) {
    if (field.cite_id) field.cite_id = only(field.cite_id)
    if (field.type !== '添加数据源') continue
    field.value = only(field.value)
    field.list = linksWhere(field.list, ({ id }) => stays(Number(id)))
  }
}

/** The linked ones of these records, without all that could have been linked. */
function linksWhere(groups: LinkedFormGroup[] = [], stays: (link: LinkedForm) => boolean): LinkedFormGroup[] {
  return groups.map((group) => {
    const checked = new Set((group.checked ?? []).map(Number))
    const isLinked = ({ id, selected }: LinkedForm) => Number(selected) === 1 || checked.has(Number(id))
    const list = (group.list ?? []).filter((link) => isLinked(link) && stays(link))
    return { ...group, list, checked: list.map(({ id }) => id), show: list.length > 0 }
  })
}

/** A form record refers to others of its own company alone, and to records of other kinds that its editor may see. */
export function keepToCompany(call: Call, { company_id }: Place, record: Cited, fields: FormField[]): void {
  const cited = citedIds(record, fields)
  checkCount(cited)
  const own = call.db.all<{ id: number }>(
    // The "+" keeps it from reading all records of the company in their place.
    'select id from form_records where +company_id = ? and id in (select value from json_each(?))',
    company_id,
    JSON.stringify(cited),
  )
  const known = new Set(own.map(({ id }) => id))
  for (const id of cited) {
    if (!known.has(id) && placeSeen(call, id)?.company_id === company_id) known.add(id)
  }
  keepCited(record, fields, (id) => known.has(id))
}

/** Where a record of any kind lies, for those who may see it. */
function placeSeen(call: Call, id: number): Place | undefined {
  let place: Place | undefined
  return isAllowed(() => (place = placeOfRecord(call, id))) ? place : undefined
}

/** Links as somebody may see them: under their present names, without what is deleted or closed to him. */
export function shownLinks(call: Call, groups: LinkedFormGroup[] | undefined): LinkedFormGroup[] {
  return linksWhere(groups, (link) => isShown(call, Number(link.id))).map((group) => ({
    ...group,
    list: group.list.map((link) => ({ ...link, name: shownName(call, Number(link.id))! })),
  }))
}

/** As shownLinks, for what keeps its links as JSON text. */
export const shownLinkText = (call: Call, text: string) =>
  JSON.stringify(shownLinks(call, readLinks(readJson(text))))

const readLinks = (groups: unknown) => (Array.isArray(groups) ? groups.filter(isLinkGroup) : [])

export const sentLinks = ({ params }: Call<'form_object'>) => readLinks(params.json('form_object'))

/** The links that were sent, as such a text: what the caller couldn't see among the stored ones stays. */
export const sentLinkText = (call: Call<'form_object'>, stored = '') =>
  JSON.stringify(withHidden(call, sentLinks(call), readLinks(readJson(stored))))

/** Whether a link to a record of any kind is there for the caller. */
export const isShown = (call: Call, id: number) => shownName(call, id) !== undefined

const shownNames = new WeakMap<Call, Map<number, string | undefined>>()

/** Each call looks a record up once, however often it is linked. */
function shownName(call: Call, id: number): string | undefined {
  const names = shownNames.get(call) ?? new Map<number, string | undefined>()
  shownNames.set(call, names)
  if (!names.has(id)) names.set(id, placeSeen(call, id) && nameOfRecord(call, id)?.name)
  return names.get(id)
}

/** What to say of a save with these links: somebody may have deleted a record after it was chosen. */
export function savedMessage(call: Call, links: LinkedFormGroup[], saved = '保存成功'): string {
  const linked = idsOf(links)
  checkCount(linked)
  const gone = linked.filter((id) => !isShown(call, id))
  return gone.length ? `${saved}，${gone.length}条关联记录已不可用` : saved
}

/** Links as they are to be stored: what the caller couldn't see among them when he changed the others stays. */
function withHidden(
  call: Call,
  sent: LinkedFormGroup[] | undefined,
  stored: LinkedFormGroup[] | undefined,
): LinkedFormGroup[] {
  const links = linksWhere(sent, () => true)
  const known = new Set(idsOf(links))
  checkCount([...known])
  // What is in the recycle bin can come back; all else that is gone stays out.
  const isThere = (id: number) =>
    Boolean(nameOfRecord(call, id) ?? call.db.get('select 1 from form_records where id = ?', id))
  const isHidden = ({ id }: LinkedForm) =>
    !known.has(Number(id)) && !isShown(call, Number(id)) && isThere(Number(id))
  for (const { list, ...group } of linksWhere(stored, isHidden)) {
    if (!list.length) continue
    const present = links.find(({ title }) => title === group.title)
    const all = [...(present?.list ?? []), ...list]
    const whole = { ...group, list: all, checked: all.map(({ id }) => id) }
    if (present) Object.assign(present, whole)
    else links.push(whole)
  }
  return links
}

export const linkFields = (fields: FormField[]) =>
  allFields(fields).filter((field): field is LinksField => field.type === '添加数据源')

export const linksIn = (fields: FormField[]): LinkedFormGroup[] =>
  linkFields(fields).flatMap(({ list = [] }) => list)

/** Puts back into the fields of a record what its editor hasn't been shown, and into its column what goes with it. */
export function keepHidden(call: Call, record: Cited, fields: FormField[], stored: FormField[]): void {
  const all = allFields(stored)
  for (const field of linkFields(fields)) {
    const before = fieldOf(all, field.title)
    if (before?.type !== '添加数据源') continue
    const sent = idsIn(field.value ?? '')
    field.list = withHidden(call, field.list, before.list)
    const hidden = idsOf(field.list).filter((id) => !sent.includes(id))
    if (!hidden.length) continue
    field.value = field.cite_id = [...sent, ...hidden].join()
    record.cite_id = [...idsIn(record.cite_id), ...hidden].join()
  }
}
