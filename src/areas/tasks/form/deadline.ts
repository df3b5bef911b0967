import { showByPhone } from '@/app/format/phoneClock'

export interface Deadline {
  isOn: boolean
  /** In milliseconds; 0 before any has been picked. */
  picked: number
  /** Holds as long as none has been picked. */
  turnedOn: number
}

export const noDeadline = (): Deadline => ({ isOn: false, picked: 0, turnedOn: 0 })

/** The moment by the phone's clock, which everybody will read; the beginning of 1970 stands for none. */
export const deadlineText = ({ isOn, picked, turnedOn }: Deadline): string =>
  showByPhone((isOn ? picked || turnedOn : 0) / 1000)

/** As it is sent, with two blanks. */
export const deadlineToSend = (deadline: Deadline): string => deadlineText(deadline).replace(' ', '  ')
