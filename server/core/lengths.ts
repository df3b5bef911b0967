import { refuse } from './reply'

/**
 * How much may be sent at once, in characters and entries. All parameters are read through these limits; what an operation
 * itself allows is mostly less.
 */
const NAME = 250
const TITLE = 500
/** The address of a stored file: its name can be long, and each character of it takes nine. */
const ADDRESS = 4000
const LONG = 20_000
/** Addresses joined by commas. */
const ADDRESSES = 60_000
export const LONGEST_DATA = 200_000
export const MOST_ENTRIES = 1000
const MOST_IDS = 5000

const isName = /name$|^keyword/
/** What a record book keeps of its fields can be any of their texts. */
const isFieldText = /^((ext|search_find)\d|cite_id|distinct_val|reamrk)$/

const all = (names: string[], most: number) => Object.fromEntries(names.map((name) => [name, most]))

/** What is longer than a title, a number or a choice. */
const longer: Partial<Record<string, number>> = {
  ...all(['avatar', 'logo', 'logo_image', 'image', 'catalog', 'url', 'path'], ADDRESS),
  ...all(['images', 'file'], ADDRESSES),
  ...all(['content', 'cont', 'remark', 'note', 'desc', 'task_details', 'value', 'before'], LONG),
}

/** Counts characters as people and the fields of pages do: an emoji is one. */
export const isLonger = (text: string, most: number): boolean =>
  text.length > 2 * most || (text.length > most && [...text].length > most)

/** Refuses a text that is too long for the parameter of this name. */
export function checkText(name: string, text: string): string {
  const most = Object.hasOwn(longer, name) ? longer[name]! : usualLength(name)
  return isLonger(text, most) ? refuse(`输入的内容过长，最多${most}个字`) : text
}

function usualLength(name: string): number {
  if (isFieldText.test(name)) return LONG
  return isName.test(name) ? NAME : TITLE
}

/** Refuses data, which travels as JSON text, beyond what the service can take in without others waiting for it. */
export function checkData(text: string): string {
  checkLength(text.length)
  return text
}

/** The same for what grows while it is put together. */
export function checkLength(length: number): void {
  if (length > LONGEST_DATA) refuse('内容过多，请分开填写')
}

export const checkEntries = <Entry>(list: Entry[]): Entry[] => checkCount(list, MOST_ENTRIES)
export const checkIds = (ids: number[]): number[] => checkCount(ids, MOST_IDS)

const checkCount = <Entry>(list: Entry[], most: number) =>
  list.length > most ? refuse(`一次最多提交${most}项，请分次操作`) : list
