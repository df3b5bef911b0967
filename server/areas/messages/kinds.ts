import { applications, type ApplicationName } from '../../../src/service/applications'
import { byFixedId } from '../../core/ids'
import { iconOf } from '../applications/builtInApplications'

/** What messages are listed and muted by. */
interface Kind {
  /** For the messages of an application its id. The app knows some of the others. */
  id: number
  name: KindName | ''
  logo: string
}

/** Notices are the system's own messages. All others come from applications. */
export const NOTICES = 94
/** What the app calls an announcement; it is kept with the notices. */
export const ANNOUNCEMENTS = 95

/** Stand among the system's messages too. */
export const TASKS = 91
/** What the app calls a task there. */
export const TASK_NOTICES = 120

/** Those that come from no application. */
const others = [
  { id: TASKS, name: '任务', logo: '/static/image/renwu.png' },
  { id: 92, name: '审批', logo: '/static/image/icon15.png' },
  { id: 93, name: '汇报', logo: '/static/image/report.png' },
  { id: NOTICES, name: '通知公告', logo: '/static/image/tz.png' },
  { id: 97, name: '提醒事项', logo: '/static/image/txsx.png' },
] as const

export type KindName = ApplicationName | (typeof others)[number]['name']

const kinds: Kind[] = [
  ...others,
  ...applications.map(({ id, title }) => ({ id, name: title, logo: iconOf(title) })),
]

const byId = byFixedId(kinds)
const byName = new Map(kinds.map((kind) => [kind.name, kind]))

/** A kind that messages were stored with. */
export const kindWith = (id: number): Kind => byId.get(id) ?? { id, name: '', logo: '' }

export const kindNamed = (name: KindName): Kind => byName.get(name)!
