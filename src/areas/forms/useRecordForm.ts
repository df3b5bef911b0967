import { computed, nextTick, reactive, ref, shallowRef } from 'vue'
import { useGiven } from '@/app/navigation/handover'
import { workspaceIds } from '@/app/session/workspace'
import { useUnsaved } from '@/components/dialogs/useUnsaved'
import { merged, type Replaced } from '@/components/page/merged'
import { tellReplaced } from '@/components/page/tellReplaced'
import { onPageShow } from '@/platform/pageHooks'
import { coverUntil } from '@/platform/saveUnderWay'
import { storageGet } from '@/platform/storage'
import { $api } from '@/service/api'
import { messageOf, sameId, succeeded, type Id } from '@/service/reply'
import type { FormField } from '@/service/types/formField'
import { askAgain } from '@/service/useAnswer'
import { loadEntries } from './cascadeEntries'
import { ownContents } from './content'
import { takeGiven, takeObject } from './given'
import { openForm, type OpenForm } from './openForm'
import { projectOf } from './projectOf'
import { saveParams } from './record/saveParams'
import { titleRules, type FormStart } from './titleRules'

export interface RecordFormQuery {
  title?: string
  /** The record to edit. */
  id?: string
  /** The record whose fields begin a new one. */
  isCopyId?: string
  /** The template of an edit or a copy. */
  formId?: string
  parent_id?: string
  citeId?: string
  enquiryType?: string
  isAddForm?: string
  distinct_val?: string
}

/** One record of any form title: loads its template or its stored fields, and works out what a save sends. */
export function useRecordForm(query: RecordFormQuery) {
  const { title = '' } = query
  const rules = titleRules(title)
  const start: FormStart = reactive({
    id: query.id || undefined,
    citeId: query.citeId,
    enquiryType: query.enquiryType,
    given: useGiven(() => takeGiven(rules.takes)),
    dishId: storageGet<Id>('dish_id'),
  })
  if (rules.takes?.includes('distinct_val')) start.given.distinct_val ??= query.distinct_val

  const form = shallowRef<OpenForm>()
  /** How often the fields have been opened: each time they are drawn anew. */
  const turn = ref(0)
  /** What the user began with. */
  let base: FormField[] = []
  const labels = ref<{ history_val: string }[]>([])
  const formId = ref<Id>(query.formId ?? '')
  const isLoading = ref(false)
  /** What the service said when it refused. */
  const refusal = ref('')
  // By itself, so that a key typed into one field doesn't read all others.
  const inFields = computed(() => JSON.stringify(ownContents(form.value?.fields ?? [])))
  const { settle, outlast, goBack } = useUnsaved(() => [form.value?.baseData, inFields.value])
  /** What was typed before the app was reloaded. */
  let typed = outlast(() => ({ own: written(), start: base, isTaken: start.isTaken }))

  function place() {
    const { company_id, project_id } = workspaceIds()
    return rules.ofCompany ? { company_id } : { company_id, project_id }
  }

  async function lookForOther() {
    if (!rules.unique) return
    // His own first try, whose answer got lost, isn't another one.
    if (typed && !query.id) return void (start.isTaken = typed.isTaken)
    const place = { ...workspaceIds(), project_id: projectOf(start) }
    const reply = await $api.getFormList({ ...place, title, ext_select: rules.unique })
    start.isTaken = succeeded(reply) && reply.data.data.some((other) => !sameId(other.id, query.id))
  }

  async function loadTemplate() {
    const [reply] = await Promise.all([$api.getCreatedFormInfo({ title, ...place() }), lookForOther()])
    refusal.value = messageOf(reply) ?? ''
    if (!succeeded(reply)) return
    const { id, object } = reply.data.info
    formId.value = id
    open(title, object)
    for (const { key, value } of takeObject<{ key: string; value: string }[]>('formitemdefaultval') || []) {
      form.value!.baseData[key] = value
    }
    loadChoices()
  }

  async function loadRecord(id: string) {
    const reply = await $api.getFormDetails({ id, ...place() })
    refusal.value = messageOf(reply) ?? ''
    if (!succeeded(reply)) return
    start.stored = reply.data
    await lookForOther()
    formId.value ||= reply.data.form_id
    // Some pages open a record under another title than its own.
    open(reply.data.form_title || title, reply.data.data_object)
    // Accounts and categories may have been added since.
    loadChoices()
  }

  function open(ownTitle: string, fields: FormField[]) {
    form.value = openForm(ownTitle, fields, start)
    turn.value++
    loadLabels()
  }

  function loadChoices() {
    for (const field of form.value!.searchForm)
      if (field.type === '动态下拉框') loadEntries(field, projectOf(start))
  }

  async function loadLabels() {
    const reply = await $api.getAddLabel({ ...workspaceIds(), form_id: formId.value, history_key: '标签' })
    if (succeeded(reply)) labels.value = reply.data
  }

  async function load() {
    isLoading.value = true
    const before = turn.value
    const source = query.id || query.isCopyId
    await (source ? loadRecord(source) : loadTemplate())
    // Some values follow from others as soon as the form is drawn.
    await nextTick()
    isLoading.value = false
    // Nothing has come: what is there is what the user has typed.
    if (turn.value === before) return
    settle()
    base = written()
    // Something new is all his own, also the date that it began with.
    if (typed) take(query.id ? typed.start : base, typed.own)
    typed = undefined
  }

  const toSave = () => {
    const { title, fields, baseData: values } = form.value!
    return saveParams({ title, formId: formId.value, parentId: query.parent_id, fields, values, start })
  }

  /** The fields as a save would write them now. */
  const written = () => JSON.parse(JSON.stringify(toSave().params.data_object)) as FormField[]

  /** Somebody else has changed the record: what he has written comes beneath what the user has typed. */
  async function refresh(refusal = '') {
    const own = written()
    const before = base
    // What was typed meanwhile would be gone.
    await coverUntil(load())
    if (!form.value || before === base) return
    const replaced: unknown[] = []
    take(before, own, (value) => replaced.push(value))
    if (refusal) tellReplaced(refusal, replaced)
  }

  /** Puts what the user has typed on top of what he hasn't seen yet. */
  function take(before: FormField[], own: FormField[], replaced?: Replaced) {
    open(form.value!.title, merged(before, own, written(), replaced) as FormField[])
    loadChoices()
  }

  load()
  onPageShow(() => askAgain({ answer: form, isLoading, load }))
  return {
    title,
    rules,
    start,
    form,
    turn,
    isLoading,
    refusal,
    load,
    refresh,
    labels,
    toSave,
    settle,
    goBack,
  }
}
