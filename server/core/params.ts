import { refuse } from './reply'

/** The parameters of a call. They arrive as text, from the query and the form body alike. */
export class Params {
  private readonly values: Map<string, string>

  constructor(...sources: unknown[]) {
    this.values = new Map(sources.flatMap(entries))
  }

  has(name: string): boolean {
    return this.values.has(name)
  }

  /** The text as sent; a missing one is empty. */
  text(name: string): string {
    return this.values.get(name) ?? ''
  }

  /** The trimmed text, which must not be empty. */
  required(name: string, msg: string): string {
    return this.text(name).trim() || refuse(msg)
  }

  /** A number; anything else, an empty text too, gives the fallback. */
  number(name: string, fallback = 0): number {
    const text = this.text(name).trim()
    const value = Number(text)
    return text && Number.isFinite(value) ? value : fallback
  }

  /** An id; 0 where none is meant (missing, empty, 0 or -1). */
  id(name: string): number {
    const value = this.number(name)
    return Number.isSafeInteger(value) && value > 0 ? value : 0
  }

  /** The ids of a list joined by commas, each once. */
  ids(name: string): number[] {
    const ids = this.text(name)
      .replace(/[[\]"\s]/g, '')
      .split(',')
      .map(Number)
    return [...new Set(ids.filter((id) => Number.isSafeInteger(id) && id > 0))]
  }

  /** A structure, which travels as JSON text; undefined when there is none or it can't be read. */
  json<Shape>(name: string): Shape | undefined {
    try {
      return JSON.parse(this.text(name)) as Shape
    } catch {
      return undefined
    }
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
  return typeof value === 'object' ? JSON.stringify(value) : String(value)
}
