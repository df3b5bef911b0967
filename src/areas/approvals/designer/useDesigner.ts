import { reactive, watch } from 'vue'
import { currentCompanyId } from '@/app/session/workspace'
import { merged } from '@/components/page/merged'
import { useForm } from '@/components/page/useForm'
import { usePageQuery } from '@/platform/pageHooks'
import { readObject } from '@/platform/pageQuery'
import { $api } from '@/service/api'
import type { Id } from '@/service/reply'
import type { ApprovalControl } from '@/service/types/approvalControl'
import { mergedControls } from './mergedControls'

/** A template as the designer holds it; one that was loaded brings further fields along. */
export interface TemplateModel {
  template_group_id: Id
  template_group_name: string
  image: string
  name: string
  company_id: Id
  /** The template that is edited or copied. */
  template_id: Id
  /** A copy is added like a new one. */
  type: 'add' | 'edit'
  label_list: ApprovalControl[]
}

type Keys = 'type' | 'id' | 'data' | 'info' | 'model' | 'back_url'

/** The template that the designer's page was opened for: a new one, a copy, or one that is edited. */
export function useDesigner() {
  const query = reactive(usePageQuery<Keys>())
  /** The controls of what was designed before, or with the settings of one of them. */
  const given = () => readObject<ApprovalControl[]>(query.data)
  const model = readObject<TemplateModel>(query.model)
  const template_id = query.id ?? ''

  const { fields, stored, isResumed, goBack, ...form } = useForm({
    blank: {
      template_group_id: 0,
      template_group_name: '其他',
      image: '',
      name: '',
      company_id: '',
      template_id,
      type: query.type === 'edit' ? 'edit' : 'add',
      label_list: [],
    } as TemplateModel,
    load: !model && template_id && (() => $api.templateInfo({ template_id })),
    toFields: (template) => template,
    merge: (start, own, theirs, replaced) => ({
      ...(merged(start, own, theirs, replaced) as TemplateModel),
      label_list: mergedControls(start.label_list, own.label_list, theirs.label_list),
    }),
    says: '模板创建成功',
  })

  // What was designed before counts as not saved. After a reload it is there by itself, with what followed.
  if (!isResumed) {
    if (model) Object.assign(fields, model)
    if (model || !template_id) fields.label_list = given() ?? fields.label_list
  }

  // The settings of a control come back with the whole list. Once taken, it is older than what is designed next.
  watch(given, (controls) => {
    if (!controls) return
    fields.label_list = controls
    if (!model) for (const key of ['data', 'model'] as const) delete query[key]
  })

  /** What is sent to be published. */
  function published() {
    const { template_group_name, label_list, ...sent } = fields
    return {
      ...sent,
      company_id: currentCompanyId()!,
      template_id: fields.type === 'edit' ? fields.template_id : '',
      label_arr: label_list,
    }
  }

  return { query, fields, stored, goBack, published, ...form }
}
