import { showByPhone } from '@/app/format/phoneClock'
import { showSecond } from '@/service/chinaTime'

/** What the service says of a reminder's time. It names the moment by China's clock, and this by the phone's. */
export function dueTime(told: string, remind_time: number): string {
  const inChina = showSecond(remind_time).slice(0, 16)
  return inChina ? told.replace(inChina, showByPhone(remind_time).slice(0, 16)) : told
}
