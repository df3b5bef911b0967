import { computed } from 'vue'
import { currentApplication, type AppRecord } from '@/app/session/currentApplication'
import { workspaceIds } from '@/app/session/workspace'
import { isDriveApplication } from '@/app/navigation/applications'
import { readObject } from '@/platform/pageQuery'
import { $api } from '@/service/api'
import { succeeded } from '@/service/reply'
import { useAnswer } from '@/service/useAnswer'
import { findApplication } from './findApplication'

/**
 * The application whose settings a page shows: the one that it was opened with, or, where the page before knew only its
 * name, the one that the user came from.
 */
export function useApplication(key: string | undefined) {
  const given = readObject<AppRecord>(key) ?? {}
  const record: AppRecord = given.id ? given : { ...given, ...currentApplication() }

  const settings = useAnswer(async () => {
    const found = await findApplication(record)
    // Without knowing whose it is, the settings of another place could be shown and changed.
    if (found === false) return false
    const isCompanys = found?.isCompanys ?? false
    const menu_id = found?.application.id ?? record.id ?? ''
    const place = { ...workspaceIds(), menu_id }
    // What belongs to the company is asked for without a project department, and changed with it.
    const { project_id, ...inCompany } = place
    const asked = isCompanys ? inCompany : place
    const everybody = { ...asked, page: 1, pagesize: 1000 }
    const [reply, members] = await Promise.all([
      $api.getApplicationNoticeInfo(asked),
      isCompanys ? $api.getApplicationMemberList(everybody) : $api.project_member_list(everybody),
    ])
    if (!succeeded(reply)) return reply
    const count = succeeded(members) ? members.data.total : undefined
    return { ...reply, data: { ...reply.data, place, isCompanys, count, item: found?.application } }
  })

  /** As far as it is known: first from the page before, then from the service. */
  const application = computed(() => {
    const { title, img, status, item } = settings.answer.value ?? {}
    const menu_type = item?.menu_type ?? record.menu_type ?? ''
    return {
      id: item?.id ?? record.id,
      name: title ?? record.name ?? '',
      icon: img ?? record.icon,
      type: status ?? record.type ?? 1,
      status: record.status ?? 1,
      menu_type,
      isDrive: isDriveApplication({ menu_type }),
      isOwn: Number(item?.is_del ?? record.is_del) === 1,
    }
  })

  return { settings, application }
}
