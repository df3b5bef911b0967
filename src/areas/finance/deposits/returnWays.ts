/** By their codes. */
export const returnWays = ['退还', '冲抵']

export const wayOf = (type: number | string) => returnWays[Number(type) === 0 ? 0 : 1]!

/** What was typed into the dialog. */
export interface EnteredReturn {
  type: number
  money: string
  remark: string
  time: string
}
