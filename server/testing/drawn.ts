/** Draws numbers from 0 up to an end: any at all, and the same ones in each run. */
export function startDrawing(seed: number) {
  let state = seed
  return (end: number) => (state = (state * 48_271) % 2_147_483_647) % end
}
