/** The kind of a record, as the action sheet, follows and operation records name it. */
export const RecordKind = {
  task: 0,
  formRecord: 1,
  notice: 2,
  album: 3,
  workLog: 4,
  reminder: 5,
  report: 6,
  priceComparison: 8,
  labourLedger: 9,
  purchaseOrder: 9,
  machineryLedger: 10,
} as const

/** How a new task is linked to the record that it starts from; other kinds start no task. */
const taskLinks: Record<string, number> = { 1: 0, 2: 1, 3: 3, 4: 2, 9: 0, 10: 0 }

export const taskLinkOf = (kind: number | string): number | undefined => taskLinks[kind]

/** Ledgers and orders keep their operation records among those of form records. */
export const operationKindOf = (kind: number | string) => (Number(kind) >= 9 ? 1 : kind)
