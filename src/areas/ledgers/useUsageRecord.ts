import { computed, reactive, ref } from 'vue'
import { myDateFormat } from '@/app/format/dates'
import { workspaceIds } from '@/app/session/workspace'
import { useUnsaved } from '@/components/dialogs/useUnsaved'
import { merged } from '@/components/page/merged'
import { underVeil } from '@/platform/toast'
import { plus } from '@/service/decimals'
import { countPriceFun } from '@/service/lineCost'
import { sameId, succeeded, type Id } from '@/service/reply'
import type { UseLogItem, WorkTypeRate } from '@/service/types/ledger'
import type { UploadItem } from '@/service/types/uploadItem'
import { useSave } from '@/service/useSave'
import { readAttachments } from '@/components/files/readAttachments'
import type { LedgerKind } from './ledgerKind'
import type { TypeEntry } from './TypeSheet.vue'

/** A line as it is written; one that was stored keeps all that the service gave with it. */
export type UseLine = Pick<
  UseLogItem,
  | 'work_type_id'
  | 'type_name'
  | 'num'
  | 'work_day_num'
  | 'work_add_num'
  | 'has_other_price'
  | 'other_price'
  | 'price_count'
  | 'desc'
> &
  Partial<Pick<UseLogItem, 'id'>>

const freshLine = (): UseLine => ({
  work_type_id: '',
  type_name: '',
  num: '',
  work_day_num: '',
  work_add_num: '',
  has_other_price: 0,
  other_price: '',
  price_count: '',
  desc: '',
})

export interface UsageQuery {
  /** The ledger that gets a new record. */
  id?: string
  /** The record to edit, and its line that was chosen. */
  use_time_id?: string
  log_id?: string
}

/** A dated usage record that is being written, with the priced types of its ledger. */
export function useUsageRecord(
  { operations, idParam, leavesOutTypeName }: LedgerKind,
  { id, use_time_id, log_id }: UsageQuery,
) {
  const ledger = reactive({ id: id as Id | undefined, title: '' })
  const types = ref<WorkTypeRate[]>([])
  /** Empty until there is something to write in. */
  const date = ref('')
  const storedDate = ref('')
  const lines = ref<UseLine[]>([])
  const attachments = ref<UploadItem[]>([])
  const hasFailed = ref(false)
  const { save: send } = useSave()
  let remark = ''
  /** The state from which an edit starts. */
  let updatetime: number | undefined

  const typeOf = (line: UseLine) => types.value.find((type) => sameId(type.id, line.work_type_id))

  /** Only types with price statistics have a price. */
  function priceOf(line: UseLine): number | undefined {
    const type = typeOf(line)
    return type && Number(type.status) === 1 ? countPriceFun(line, type) : undefined
  }

  const written = () => ({ date: date.value, lines: lines.value, attachments: attachments.value })
  const { settle, goBack } = useUnsaved(written)
  /** What an edit began with. */
  let base = written()

  const total = computed(() => plus(...lines.value.map((line) => priceOf(line) ?? 0)))

  async function loadLedger() {
    const reply = await operations.details({ ...workspaceIds(), id: ledger.id })
    if (!succeeded(reply)) return
    ledger.title = reply.data.title
    types.value = reply.data.type_list
  }

  async function loadRecord() {
    hasFailed.value = false
    const reply = await operations.use({ ...workspaceIds(), use_time_id, log_id })
    hasFailed.value = !succeeded(reply)
    if (!succeeded(reply)) return
    const { data } = reply
    Object.assign(ledger, { id: data.id, title: data.title })
    types.value = data.type_list
    date.value = storedDate.value = data.use_time
    remark = data.remark
    updatetime = data.updatetime
    lines.value = data.log_list.map((line) => ({ ...line, has_other_price: Number(line.has_other_price) }))
    attachments.value = readAttachments(data.attachment)
    base = JSON.parse(settle()) as typeof base
  }

  /** Somebody else has changed the record: what he has written comes beneath what the user has typed. */
  async function refresh() {
    const [before, own] = [base, written()]
    await loadRecord()
    if (hasFailed.value) return
    const both = merged(before, own, written()) as typeof own
    date.value = both.date
    lines.value = both.lines
    attachments.value = both.attachments
  }

  function addType(entry: TypeEntry): Promise<boolean> {
    const type = { ...workspaceIds(), [idParam]: ledger.id, ...entry }
    return underVeil(send(operations.addType, type, () => void loadLedger()))
  }

  function toSave() {
    for (const line of lines.value) line.price_count = priceOf(line) ?? line.price_count
    return {
      [idParam]: ledger.id,
      ...workspaceIds(),
      use_time: date.value,
      use_log: lines.value.map((line) => (leavesOutTypeName ? { ...line, type_name: undefined } : line)),
      remark,
      attachment: attachments.value,
      id: use_time_id,
      log_id,
      updatetime,
    }
  }

  /** Begins the next record on the same day, with the same files. */
  function beginNext() {
    lines.value = [freshLine()]
    settle()
  }

  if (use_time_id) loadRecord()
  else {
    date.value = myDateFormat('YYYY-mm-dd', new Date())
    beginNext()
    loadLedger()
  }

  return {
    ledger,
    types,
    loadLedger,
    loadRecord,
    refresh,
    hasFailed,
    addType,
    typeOf,
    date,
    storedDate,
    lines,
    attachments,
    total,
    toSave,
    settle,
    beginNext,
    goBack,
  }
}
