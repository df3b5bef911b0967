import { computed, ref, shallowRef } from 'vue'
import { sameId } from '@/service/reply'
import type { MemberRow } from './memberRow'

type IdKey = 'id' | 'user_id'

export interface MemberPickerOptions<Row extends MemberRow, Key extends IdKey> {
  /** The rows for a search text; undefined when the service refused them. */
  load: (keyword: string) => Promise<Row[] | undefined>
  /** Which id the page sends. */
  idKey?: Key
  /** Choosing another member moves the choice unless several may be chosen. */
  multiple?: boolean
  /**
   * A search asks the service again, with each letter or only when the user confirms it; or it looks through the names
   * that are loaded.
   */
  searchBy?: 'service' | 'confirm' | 'name'
  /** Ticked when the first list arrives. */
  firstTicks?: (rows: Row[]) => NonNullable<Row[Key]>[]
  isLocked?: (row: Row) => boolean
}

/**
 * Chooses one or several members. A tick stays when a search hides its row: `chosen` has all of them, `rows` what the
 * search shows.
 *
 *     const picker = useMemberPicker({
 *       load: async (keyword) => (await companyMembers(keyword))?.map((member) => toMemberRow(member, [])),
 *       idKey: 'user_id',
 *       multiple: true,
 *       firstTicks: () => storageTake<Id[]>('idArr') || [],
 *       isLocked: ({ c_identity }) => Number(c_identity) === 1,
 *     })
 */
export function useMemberPicker<Row extends MemberRow, Key extends IdKey = 'id'>(
  options: MemberPickerOptions<Row, Key>,
) {
  const { idKey = 'id' as Key, multiple = false, searchBy = 'service', isLocked = () => false } = options
  const keyword = ref('')
  const loaded = shallowRef<Row[]>([])
  const checked = shallowRef<NonNullable<Row[Key]>[]>([])
  const isLoaded = ref(false)
  const isLoading = ref(false)
  /** Every row seen so far, for choices that the present search doesn't show. */
  const known = new Map<string, Row>()
  let turn = 0

  const idOf = (row: Row) => row[idKey]!
  const ticks = computed(() => new Set(checked.value.map(String)))
  const isChecked = (row: Row) => ticks.value.has(String(idOf(row)))

  async function reload() {
    const ours = ++turn
    isLoading.value = true
    const rows = await options.load(searchBy === 'name' ? '' : keyword.value)
    if (ours !== turn) return
    isLoading.value = false
    if (!rows) return
    loaded.value = rows
    for (const row of rows) known.set(String(idOf(row)), row)
    if (!isLoaded.value) checked.value = [...checked.value, ...(options.firstTicks?.(rows) ?? [])]
    isLoaded.value = true
  }

  /** The text of the search box changes. */
  function type(text: string) {
    keyword.value = text
    if (searchBy === 'service') return reload()
  }

  /** The user confirms it. */
  function search() {
    if (searchBy === 'confirm') return reload()
  }

  function toggle(row: Row) {
    if (isLocked(row)) return
    const id = idOf(row)
    if (!multiple) checked.value = [id]
    else if (isChecked(row)) checked.value = checked.value.filter((other) => !sameId(other, id))
    else checked.value = [...checked.value, id]
  }

  const rows = computed(() =>
    searchBy === 'name' ? loaded.value.filter((row) => row.name.includes(keyword.value)) : loaded.value,
  )
  const chosen = computed(() => checked.value.flatMap((id) => known.get(String(id)) ?? []))
  /** Those chosen in the order of the list, not in that of the taps. */
  const inOrder = () => [...known.values()].filter(isChecked)

  reload()
  return {
    keyword,
    rows,
    checked,
    chosen,
    inOrder,
    isLoaded,
    isLoading,
    isChecked,
    isLocked,
    toggle,
    type,
    search,
    reload,
  }
}

export type MemberPickerState<Row extends MemberRow> = ReturnType<typeof useMemberPicker<Row, IdKey>>
