/** Draws numbers from 0 up to an end: any at all, and the same ones in each run. */
export function startDrawing(seed: number) {
  let state = seed
  return (end: number) => (state = (state * 48_271) % 2_147_483_647) % end
}

/** An amount in cents: of any size, below zero as well, or undefined for one that nobody has filled in. */
export function drawAmount(below: (end: number) => number): number | undefined {
  const size = [undefined, below(100), below(100_000), below(2_000_000_000) * 100 + below(100)][below(4)]
  return size && below(3) === 0 ? -size : size
}
