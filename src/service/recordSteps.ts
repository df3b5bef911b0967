/** What takes a form record further by itself, as a save names it in its `msg_type`. */
export const recordSteps = {
  disposeLeftover: 3,
  approvePayment: 5,
  updateVisa: 6,
  revokePayment: 7,
  changeCost: 8,
  changeDisposal: 10,
} as const

export type RecordStep = (typeof recordSteps)[keyof typeof recordSteps]
