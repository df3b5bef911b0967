/** What is entered in the phone's own calendar. Times are local, as "2026-05-01 09:30:00". */
export interface CalendarEvent {
  title: string
  description: string
  startTime: string
  endTime: string
}

interface CalendarAnswer {
  /** 0 when it was done. */
  code: number | string
  calendatId?: string
}

type Deed = 'insertCalendar' | 'updateCalendar' | 'deleteCalendar'
type CalendarPlugin = Record<Deed, (event: object, answered: (answer: CalendarAnswer) => void) => void>

/** The evening before, counted from the moment itself, and at the moment: in minutes. */
const ALARMS = [-540, 0]

/** The shell of a phone brings the plugin along; a browser has none, and refuses everything. */
function ask(deed: Deed, event: object): Promise<CalendarAnswer> {
  const { nativePlugins } = window as { nativePlugins?: { 'html5app-Calendar'?: CalendarPlugin } }
  const plugin = nativePlugins?.['html5app-Calendar']
  if (!plugin) return Promise.resolve({ code: -1 })
  return new Promise((resolve) => plugin[deed](event, resolve))
}

const isDone = ({ code }: CalendarAnswer) => Number(code) === 0

/** Gives the id of the new entry; undefined when the phone refuses. */
export async function addToCalendar(event: CalendarEvent): Promise<string | undefined> {
  const place = { timeZone: '', location: '' }
  const answer = await ask('insertCalendar', {
    ...event,
    allday: false,
    hasAlarm: true,
    minutes: ALARMS,
    ...place,
  })
  return isDone(answer) ? String(answer.calendatId) : undefined
}

export const changeInCalendar = async (calendatId: string, event: CalendarEvent): Promise<boolean> =>
  isDone(await ask('updateCalendar', { calendatId, ...event }))

export const removeFromCalendar = (calendatId: string) => void ask('deleteCalendar', { calendatId })
