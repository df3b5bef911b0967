import { myDateFormat } from '@/app/format/dates'

export interface Deadline {
  isOn: boolean
  /** In milliseconds; 0 before any has been picked. */
  picked: number
  /** Holds as long as none has been picked. */
  turnedOn: number
}

export const noDeadline = (): Deadline => ({ isOn: false, picked: 0, turnedOn: 0 })

/** As it is sent, with two blanks; the beginning of 1970 stands for none. */
export const deadlineToSend = ({ isOn, picked, turnedOn }: Deadline): string =>
  myDateFormat('YYYY-mm-dd  HH:MM:SS', new Date(isOn ? picked || turnedOn : 0))
