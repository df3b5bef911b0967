import { LONGEST_DATA } from '../core/lengths'

type Path = string[]

/** How long a part gets that is then repeated itself. */
const LONG_PART = 5000

const partAt = (whole: unknown, path: Path) =>
  path.reduce((part, name) => (part as Record<string, unknown>)[name], whole)

/** All texts and lists in a value that hold something. */
function* pathsIn(value: unknown, path: Path = []): Generator<Path> {
  if (path.length && (value as unknown[] | undefined)?.length) yield path
  if (typeof value !== 'object' || value === null) return
  for (const [name, part] of Object.entries(value)) yield* pathsIn(part, [...path, name])
}

function withPart<Whole>(whole: Whole, [name, ...rest]: Path, part: unknown): Whole {
  if (name === undefined) return part as Whole
  const copy = (Array.isArray(whole) ? [...whole] : { ...whole }) as Record<string, unknown>
  copy[name] = withPart(copy[name], rest, part)
  return copy as Whole
}

/** Entries of a list, or ids and addresses joined by commas. */
function repeated(part: unknown, length: number) {
  const copies = Array.from({ length: length / (JSON.stringify(part).length - 1) }, () => part)
  return typeof part === 'string' ? copies.join() : copies.flat()
}

interface Enlarged {
  what: string
  upTo: (length: number) => object
}

/**
 * For each text and list in the parameters of a call, the call with that alone as large as wanted: repeated where it stands, or
 * within the repeated entries of a list around it. Tried one by one, they show which of them would keep others waiting.
 */
export function* enlarged(params: object): Generator<Enlarged> {
  for (const path of pathsIn(params)) {
    const what = path.join('.')
    const part = partAt(params, path)
    yield { what, upTo: (length) => withPart(params, path, repeated(part, length)) }
    if (typeof part === 'string') {
      yield { what, upTo: (length) => withPart(params, path, part.repeat(length / part.length)) }
    }
    const long = withPart(params, path, repeated(part, LONG_PART))
    for (let depth = 1; depth < path.length; depth++) {
      const outer = path.slice(0, depth)
      const list = partAt(long, outer)
      if (!Array.isArray(list)) continue
      yield {
        what: `${what} in ${outer.join('.')}`,
        upTo: (length) => withPart(long, outer, repeated(list, length)),
      }
    }
  }
}

/** From all that a call may carry down to a name. */
export const lengths = Array.from({ length: 11 }, (_, step) => (LONGEST_DATA * 0.95) / 2 ** step)
