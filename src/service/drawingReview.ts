/** How a 修订竣工图 stands in its review, by its column `check_status`. */
export type ReviewState = 0 | 1 | 2 | 3

export const REVISING = 0
export const IN_REVIEW = 1
export const DONE = 2
export const RETURNED = 3

export const reviewStates: Record<ReviewState, string> = {
  [REVISING]: '待修订',
  [IN_REVIEW]: '待审阅',
  [DONE]: '已完成',
  [RETURNED]: '审阅退回',
}

/** The stages, by the column `check_status2`. */
export const reviewStages = ([REVISING, IN_REVIEW, DONE] as const).map((stage) => reviewStates[stage])

/** The stage that goes with a state: a returned drawing is at the first one again. */
export const stageOf = (state: ReviewState) => (state === RETURNED ? REVISING : state)

/** What can follow on each. */
export const reviewTurns: Record<ReviewState, ReviewState[]> = {
  [REVISING]: [IN_REVIEW],
  [IN_REVIEW]: [DONE, RETURNED],
  [DONE]: [REVISING],
  [RETURNED]: [IN_REVIEW],
}
