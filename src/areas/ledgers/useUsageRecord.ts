import { reactive, ref, watch } from 'vue'
import { myDateFormat } from '@/app/format/dates'
import { useGiven } from '@/app/navigation/handover'
import { workspaceIds } from '@/app/session/workspace'
import { isSame } from '@/components/page/merged'
import { onPageShow } from '@/platform/pageHooks'
import { countPriceFun } from '@/service/lineCost'
import { sameId, type Id } from '@/service/reply'
import type { UseLogItem, WorkTypeRate } from '@/service/types/ledger'
import type { UploadItem } from '@/service/types/uploadItem'
import { useAnswer } from '@/service/useAnswer'
import { useSave } from '@/service/useSave'
import { useForm } from '@/components/page/useForm'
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
  const storedDate = ref('')
  let remark = ''
  const today = () => myDateFormat('YYYY-mm-dd', new Date())
  /** The day that a new form begins with. What was typed stays with it when the phone reloads the app overnight. */
  const first = useGiven(() => ({ date: today() }))
  /** When the form was seen last. */
  let seen = first.date

  const { fields, ...form } = useForm({
    says: use_time_id ? undefined : '',
    blank: {
      date: use_time_id ? '' : first.date,
      lines: use_time_id ? [] : [freshLine()],
      files: [] as UploadItem[],
    },
    load: use_time_id && (() => operations.use({ ...workspaceIds(), use_time_id, log_id })),
    toFields(use) {
      Object.assign(ledger, { id: use.id, title: use.title })
      types.value = use.type_list
      storedDate.value = use.use_time
      remark = use.remark
      return {
        date: use.use_time,
        lines: use.log_list.map((line) => ({ ...line, has_other_price: Number(line.has_other_price) })),
        files: readAttachments(use.attachment),
      }
    },
  })

  // A form that was left open overnight, with nothing typed yet, is for the new day.
  onPageShow(() => {
    if (use_time_id || seen === today()) return
    seen = today()
    if (!fields.lines.every((line) => isSame(line, freshLine()))) return
    first.date = seen
    form.begin(first)
  })

  /** Its types may change while the record is being written. One that is stored brings them along. */
  const details = useAnswer(
    async () => (ledger.id ? operations.details({ ...workspaceIds(), id: ledger.id }) : false),
    { once: true },
  )
  watch(details.answer, (answer) => {
    if (!answer) return
    ledger.title = answer.title
    types.value = answer.type_list
    for (const line of fields.lines)
      if (!typeOf(line)) Object.assign(line, { work_type_id: '', type_name: '' })
  })

  const typeOf = (line: UseLine) => types.value.find((type) => sameId(type.id, line.work_type_id))

  /** Only types with price statistics have a price. */
  function priceOf(line: UseLine): number | undefined {
    const type = typeOf(line)
    return type && Number(type.status) === 1 ? countPriceFun(line, type) : undefined
  }

  const { save: send } = useSave()
  async function addType(entry: TypeEntry): Promise<boolean> {
    const type = { ...workspaceIds(), [idParam]: ledger.id, ...entry }
    const isAdded = await send(operations.addType, type, ({ id }) =>
      types.value.push({ ...entry, id, can_del: 1 }),
    )
    // An answer from before, which may still be on its way, would take it off again; a lost one has never shown it.
    void details.load()
    return isAdded
  }

  function toSave() {
    for (const line of fields.lines) line.price_count = priceOf(line) ?? line.price_count
    return {
      [idParam]: ledger.id,
      ...workspaceIds(),
      use_time: fields.date,
      use_log: fields.lines.map((line) => (leavesOutTypeName ? { ...line, type_name: undefined } : line)),
      remark,
      attachment: fields.files,
      id: use_time_id,
      log_id,
    }
  }

  const addLine = () => (fields.lines = [freshLine()])

  /** Begins the next record on the same day, with the same files. */
  function beginNext() {
    seen = today()
    addLine()
    form.settle()
  }

  return {
    ...form,
    fields,
    ledger,
    types,
    readTypes: details.load,
    addType,
    typeOf,
    storedDate,
    toSave,
    addLine,
    beginNext,
  }
}
