import { goPage } from '@/app/navigation/goPage'
import { returnTo } from '@/platform/returnTo'
import type { ApprovalControl } from '@/service/types/approvalControl'
import type { TemplateModel } from './useDesigner'

/**
 * The pages around a template that is being designed: the designer, the settings of one control, and its formula or the
 * templates that it may link. Each hands the next one the whole template, so that any of them can be reloaded; only
 * publishing writes to the service. Whoever goes back finds the page as he left it, with what was changed in its query.
 */

type Query<Keys extends string> = Partial<Record<Keys, string>>

/** Passed on as it came. */
type Carried = 'data' | 'back_url' | 'type' | 'template_info' | 'model'

/** `id` is the number of the detail around the control. */
export type SettingsQuery = Query<Carried | 'it' | 'id' | 'template_id'>
/** `id` is the template's. */
export type ControlPartQuery = Query<Carried | 'info' | 'id' | 'detail_id'>

const carriedIn = ({ data, back_url, type, template_info, model }: Query<Carried>) => ({
  data,
  back_url,
  type,
  template_info,
  model,
})

export const openSettings = (
  designer: Query<'back_url' | 'info'>,
  model: TemplateModel,
  it: ApprovalControl,
  detail?: ApprovalControl,
) =>
  goPage('pages/approve/create_template/setting', {
    it,
    data: model.label_list,
    back_url: designer.back_url,
    id: detail?.ext_id,
    type: model.type,
    template_id: model.template_id,
    template_info: designer.info,
    model,
  })

export const openControlPart = (
  part: 'set_formula/set_formula' | 'check_apply/check_apply',
  query: SettingsQuery,
) =>
  goPage(`pages/approve/create_template/${part}`, {
    ...carriedIn(query),
    info: query.it,
    id: query.template_id,
    detail_id: query.id,
  })

export const returnToSettings = (query: ControlPartQuery, it: ApprovalControl, data: ApprovalControl[]) =>
  returnTo('pages/approve/create_template/setting', {
    ...carriedIn(query),
    data,
    it,
    template_id: query.id,
    id: query.detail_id,
  })

export const returnToDesigner = (query: SettingsQuery, data: ApprovalControl[]) =>
  returnTo('pages/approve/create_template/index', {
    data,
    back_url: query.back_url,
    type: query.type,
    id: query.template_id,
    info: query.template_info,
    model: query.model,
  })
