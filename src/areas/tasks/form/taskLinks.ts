import { workspaceIds } from '@/app/session/workspace'
import { $api } from '@/service/api'
import { succeeded, type Id, type PagedList, type Reply } from '@/service/reply'

/** How a task is linked to a record: 0 form record, 1 notice, 2 work log, 3 album. */
export type LinkType = 0 | 1 | 2 | 3

export interface LinkedEntry {
  id: Id
  /** Of a form record: the form to which it belongs. */
  form_id?: Id
  name: string
  /** It is ticked. */
  select: boolean
}

export interface LinkGroup {
  type: LinkType
  title: string
  list: LinkedEntry[]
}

const place = () => ({ ...workspaceIds(), page: 1 })
const entriesOf = async <Row extends { id: Id }>(
  asked: Promise<Reply<PagedList<Row>>>,
  nameOf: (row: Row) => string,
) => {
  const reply = await asked
  if (!reply) return
  return succeeded(reply) ? reply.data.data.map((row) => ({ id: row.id, name: nameOf(row) })) : []
}

/** All that isn't a form record comes at once; undefined when it got lost. */
export const otherKinds: {
  type: LinkType
  title: string
  load: () => Promise<{ id: Id; name: string }[] | undefined>
}[] = [
  {
    type: 1,
    title: '通知公告',
    load: () => entriesOf($api.getProjectMessageList({ ...place(), pagesize: 1000 }), ({ title }) => title),
  },
  {
    type: 2,
    title: '日志',
    load: () =>
      entriesOf($api.getLogList({ ...place(), pagesize: 10000, is_form: 1 }), ({ content }) => content),
  },
  {
    type: 3,
    title: '随手拍',
    load: () => entriesOf($api.snapshotList({ ...place(), pagesize: 10000 }), ({ title }) => title),
  },
]

/** The links as a task sends them. */
export function linkIds(groups: LinkGroup[]) {
  const idsOf = (wanted: LinkType, key: 'id' | 'form_id' = 'id') =>
    groups
      .filter(({ type }) => type === wanted)
      .flatMap(({ list }) => list.map((entry) => entry[key]))
      .join()
  return {
    form_ids: idsOf(0, 'form_id'),
    form_data_id: idsOf(0),
    notice_ids: idsOf(1),
    log_ids: idsOf(2),
    snapshot_ids: idsOf(3),
  }
}
