/**
 * Calculates with decimal numbers as people write them, so that 0.1 and 0.2 make 0.3. Money and quantities take this way
 * on both sides. What is empty or no number counts as 0.
 */
export type Decimal = number | string

interface Exact {
  digits: bigint
  /** How many of them stand behind the point. */
  places: number
}

function read(value: Decimal): Exact {
  const [, sign = '', whole = '', fraction = '', power = '0'] =
    /^([+-]?)(\d*)\.?(\d*)(?:e([+-]\d{1,3}))?$/.exec(String(value).trim()) ?? []
  const digits = BigInt(`${whole}${fraction}` || 0) * (sign === '-' ? -1n : 1n)
  const places = fraction.length - Number(power)
  return places < 0 ? { digits: digits * 10n ** BigInt(-places), places: 0 } : { digits, places }
}

const written = ({ digits, places }: Exact) => Number(`${digits}e-${places}`)

export function plus(...values: Decimal[]): number {
  const all = values.map(read)
  const places = Math.max(0, ...all.map((value) => value.places))
  const digits = all.reduce((sum, value) => sum + value.digits * 10n ** BigInt(places - value.places), 0n)
  return written({ digits, places })
}

export function times(one: Decimal, other: Decimal): number {
  const [first, second] = [read(one), read(other)]
  return written({ digits: first.digits * second.digits, places: first.places + second.places })
}

/** To cents, unless it says how many places; a half goes away from zero. */
export function rounded(value: Decimal, places = 2): number {
  const { digits, places: given } = read(value)
  if (given <= places) return written({ digits, places: given })
  const unit = 10n ** BigInt(given - places)
  const half = digits < 0n ? -unit / 2n : unit / 2n
  return written({ digits: (digits + half) / unit, places })
}
