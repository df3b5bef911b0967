import { isIos } from '@/platform/device'
import {
  addToCalendar,
  changeInCalendar,
  removeFromCalendar,
  type CalendarEvent,
} from '@/platform/phoneCalendar'
import { $api } from '@/service/api'
import { succeeded, type Id } from '@/service/reply'

/**
 * Keeps the entry of a saved reminder in this phone's calendar like the reminder; without an event there is to be none.
 * Answers false when the phone refuses the entry.
 */
export async function syncCalendar(remind_id: Id, entry: string, event?: CalendarEvent): Promise<boolean> {
  const keep = (unique: string) => $api.addRemindUnique({ remind_id, unique, type: isIos() ? 2 : 1 })
  if (!event) {
    if (succeeded(await keep('')) && entry) removeFromCalendar(entry)
    return true
  }
  // The user may have deleted it in the calendar itself.
  const isChanged = entry && (await changeInCalendar(entry, event))
  const present = isChanged ? entry : await addToCalendar(event)
  if (!present) return false
  await keep(present)
  return true
}
