/** One line of the benchmark. */
export interface Figure {
  name: string
  value: number
  unit: string
  /** What it should stay below. */
  budget?: number
}

/** What else the machine does disturbs single tries. */
export const median = (values: number[]) => values.sort((one, other) => one - other)[values.length >> 1]!
