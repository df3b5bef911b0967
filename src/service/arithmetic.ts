/** Operators by how tightly they bind. */
const levels = [['+', '-'], ['*', '/', '%']] as const // prettier-ignore

const operations: Record<string, (left: number, right: number) => number> = {
  '+': (left, right) => left + right,
  '-': (left, right) => left - right,
  '*': (left, right) => left * right,
  '/': (left, right) => left / right,
  '%': (left, right) => left % right,
}

/** Computes plain arithmetic, as in "3*(1.5--2)"; undefined for any other text. */
export function calculate(text: string): number | undefined {
  const number = /\d+\.?\d*|\.\d+/y
  let position = 0

  const take = (sign: string) => text[position] === sign && Boolean(++position)

  function sum(level = 0): number {
    const operators: readonly string[] | undefined = levels[level]
    if (!operators) return factor()
    let result = sum(level + 1)
    while (operators.includes(text[position] ?? '')) {
      const operation = operations[text[position++]!]!
      result = operation(result, sum(level + 1))
    }
    return result
  }

  function factor(): number {
    if (take('-')) return -part()
    take('+')
    return part()
  }

  /** A number, or what stands in parentheses. */
  function part(): number {
    if (take('(')) {
      const result = sum()
      if (!take(')')) throw new SyntaxError()
      return result
    }
    number.lastIndex = position
    const [digits] = number.exec(text) ?? []
    if (!digits) throw new SyntaxError()
    position = number.lastIndex
    return Number(digits)
  }

  try {
    const result = sum()
    return position === text.length ? result : undefined
  } catch {
    // It isn't arithmetic, or nested too deeply.
    return undefined
  }
}

/** A result as people write it: without the last digit, in which 0.1 and 0.2 don't quite make 0.3. */
export const shownNumber = (result: number) => Number(result.toPrecision(15))
