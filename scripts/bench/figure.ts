/** One line of the benchmark. */
export interface Figure {
  name: string
  value: number
  unit: string
  /** What it should stay below. */
  budget?: number
}
