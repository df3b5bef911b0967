/*
 * On loading, adds functions to the built-in objects wherever they are missing, and leaves those
 * that exist untouched. Lists and typed arrays share one set of methods, which work on a copy or
 * only read.
 */
import structuredClone from '@ungap/structured-clone'

/**
 * What the browsers named in `vite.config.ts` lack of today's functions. `lib` in `tsconfig.json` lists the same, so
 * that a function which neither they nor this file have doesn't compile.
 */
function add(owner: object, functions: Record<string, unknown>) {
  for (const [name, value] of Object.entries(functions)) {
    // `in` also finds inherited functions. Defined this way a function isn't enumerable, so a
    // `for...in` over a list doesn't meet it.
    if (!(name in owner)) Object.defineProperty(owner, name, { value, writable: true, configurable: true })
  }
}

type List = unknown[]
type Test = (value: unknown, index: number, list: List) => unknown

function placeIn(list: ArrayLike<unknown>, index: number) {
  // Cuts 1.7 to 1, and turns NaN or a missing index into 0.
  const whole = Math.trunc(index) || 0
  // In a list of four, -1 gives 3 and -9 gives -5: reading there yields undefined, while `with`
  // must refuse it.
  return whole < 0 ? list.length + whole : whole
}

function at(this: ArrayLike<unknown>, index: number) {
  return this[placeIn(this, index)]
}

const forLists = {
  at,
  findLast(this: List, test: Test, self?: unknown) {
    // Without a match the index is -1, where a list holds nothing: the result is undefined.
    return this[forLists.findLastIndex.call(this, test, self)]
  },
  findLastIndex(this: List, test: Test, self?: unknown) {
    let index = this.length - 1
    while (index >= 0 && !test.call(self, this[index], index, this)) index--
    return index
  },
  toReversed(this: List) {
    return this.slice().reverse()
  },
  toSorted(this: List, compare?: (one: unknown, other: unknown) => number) {
    return this.slice().sort(compare)
  },
  with(this: List, index: number, value: unknown) {
    const place = placeIn(this, index)
    if (!(place >= 0 && place < this.length)) throw new RangeError(`No place ${index} in the list`)
    const copy = this.slice()
    copy[place] = value
    return copy
  },
}

add(Array.prototype, {
  ...forLists,
  toSpliced(this: List, ...change: [number, number, ...List]) {
    const copy = this.slice()
    // Spread, because `splice` counts its arguments: a start alone removes all that follows, an
    // undefined count nothing.
    copy.splice(...change)
    return copy
  },
})
// The prototype that all typed arrays inherit from.
add(Object.getPrototypeOf(Uint8Array.prototype), forLists)
add(String.prototype, { at })
add(Object, {
  hasOwn: (owner: object, name: PropertyKey) => Object.prototype.hasOwnProperty.call(owner, name),
})
add(globalThis, { structuredClone })

add(AbortSignal, {
  timeout(delay: number) {
    const controller = new AbortController()
    setTimeout(() => controller.abort(new DOMException('Too late', 'TimeoutError')), delay)
    return controller.signal
  },
})
add(AbortSignal.prototype, {
  throwIfAborted(this: AbortSignal) {
    if (this.aborted) throw this.reason ?? new DOMException('Aborted', 'AbortError')
  },
})
