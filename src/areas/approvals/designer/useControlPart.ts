/*
 * Reads one control and the whole list of controls from the page's query, lets the page change
 * settings of that control, and hands both back to its settings page. The list goes back
 * unchanged; the new settings travel only in the control.
 */
import { usePageQuery } from '@/platform/pageHooks'
import { readObject } from '@/platform/pageQuery'
import type { ApprovalControl, ControlSettings } from '@/service/types/approvalControl'
import { controlAt } from './controlList'
import { returnToSettings, type ControlPartQuery } from './designPages'

/** A page that sets one thing about a control, and goes back to its other settings. */
export function useControlPart() {
  const query: ControlPartQuery = usePageQuery<keyof ControlPartQuery>()
  const control = readObject<ApprovalControl>(query.info)
  const controls = readObject<ApprovalControl[]>(query.data) ?? []

  function confirm(settings: Partial<ControlSettings>) {
    const listed = control && controlAt(controls, { ext_id: control.ext_id, detail: query.detail_id })
    // Without settings, or when the list has no such control at that place, nothing is changed and
    // the page stays.
    if (!listed?.content[0] || !control?.content[0]) return
    Object.assign(control.content[0], settings)
    returnToSettings(query, control, controls)
  }

  return { control, controls, confirm }
}
