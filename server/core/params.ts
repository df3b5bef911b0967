import { checkData, checkEntries, checkIds, checkText } from './lengths'
import { refuse } from './reply'

/** An entry of a list as it was sent: its values can be anything. */
export type Sent<Entry> = { [Name in keyof Entry]?: unknown }

/** An id; 0 for anything else. */
export function idIn(value: unknown): number {
  const id = Number(value)
  return Number.isSafeInteger(id) && id > 0 ? id : 0
}

/** The ids of a list joined by commas, each once. */
export const idsIn = (list: string): number[] => [...new Set(list.split(',').map(idIn).filter(Boolean))]

/** Deeper than anything that the app sends; what reads it again would run out of stack. */
const DEEPEST = 50

/** A character that no keyboard writes, and that ends a text early for many programs; written out in JSON. */
const NUL = '\0'
const WRITTEN_NUL = '\\u0000'
const writtenNuls = /(?<!\\)((?:\\\\)*)\\u0000/g

/** What a JSON text from outside holds; undefined when it can't be read, or holds what could never become a text. */
export function readJson(text: string): unknown {
  try {
    const value: unknown = JSON.parse(text.includes(WRITTEN_NUL) ? text.replace(writtenNuls, '$1') : text)
    return isWithin(DEEPEST, value) ? value : undefined
  } catch {
    return undefined
  }
}

function isWithin(depth: number, value: unknown): boolean {
  if (typeof value !== 'object' || value === null) return true
  if (Object.hasOwn(value, 'toString')) return false
  return depth > 0 && Object.values(value).every((entry) => isWithin(depth - 1, entry))
}

/**
 * The parameters of a call. They arrive as text, from the query and the form body alike. What reads some of them says
 * which: it takes only calls that have them.
 */
export class Params<in Name extends string = never> {
  private readonly values: Map<string, string>

  constructor(...sources: unknown[]) {
    this.values = new Map(sources.flatMap(entries))
  }

  has(name: Name): boolean {
    return this.values.has(name)
  }

  /** The text as sent; a missing one is empty. */
  text(name: Name): string {
    return checkText(name, this.sent(name))
  }

  /** Data, which travels as JSON text, as it was sent. */
  data(name: Name): string {
    return checkData(this.sent(name))
  }

  /** All that was sent, but for these names. */
  textWithout(names: string[]): string {
    return JSON.stringify([...this.values].filter(([name]) => !names.includes(name)).sort())
  }

  /** The same with another value. */
  with(name: Name, value: string): Params<Name> {
    return new Params(Object.fromEntries(this.values), { [name]: value })
  }

  /** The trimmed text, which must not be empty. */
  required(name: Name, msg: string): string {
    return this.text(name).trim() || refuse(msg)
  }

  /** A number; 0 for anything else. */
  number(name: Name): number {
    const value = Number(this.text(name))
    return Number.isFinite(value) ? value : 0
  }

  /** An id; 0 where none is meant (missing, empty, 0 or -1). */
  id(name: Name): number {
    return idIn(this.text(name))
  }

  /** The ids of a list joined by commas, which may stand in brackets and quotes. */
  ids(name: Name): number[] {
    return checkIds(idsIn(this.data(name).replace(/[[\]"\s]/g, '')))
  }

  /** The texts of a list joined by commas. */
  texts(name: Name): string[] {
    return checkEntries(this.data(name).split(',').filter(Boolean))
  }

  /** The entry of a table that the parameter names; undefined for any other text. */
  choice<Entry>(name: Name, table: Partial<Record<string, Entry>> = {}): Entry | undefined {
    const key = this.text(name)
    return Object.hasOwn(table, key) ? table[key] : undefined
  }

  /** What was sent as JSON text; undefined when it can't be read. */
  json(name: Name): unknown {
    return readJson(this.data(name))
  }

  /** The entries of a list, which travels as JSON text; none when it can't be read. */
  list<Entry extends object>(name: Name): Sent<Entry>[] {
    const list = this.json(name)
    if (!Array.isArray(list)) return []
    return checkEntries(list).filter((entry) => typeof entry === 'object' && entry !== null)
  }

  protected sent(name: Name): string {
    return this.values.get(name) ?? ''
  }
}

function entries(source: unknown): [string, string][] {
  if (typeof source !== 'object' || source === null) return []
  return Object.entries(source).map(([name, value]) => [
    name,
    asText(Array.isArray(value) ? value.at(-1) : value),
  ])
}

function asText(value: unknown): string {
  if (value === null || value === undefined) return ''
  return (typeof value === 'object' ? JSON.stringify(value) : String(value)).replaceAll(NUL, '')
}
