import { workspaceIds } from '@/app/session/workspace'
import { $api } from '@/service/api'
import { sameId, succeeded } from '@/service/reply'
import type { AppRecord } from '@/app/session/currentApplication'
import type { MenuCategory, MenuItem } from '@/service/types/application'

/**
 * The application as the service knows it, by its id or, where a page only knows its name, by that; and whether it
 * belongs to the company rather than to a project department. Undefined when the service doesn't tell, and false when it
 * wasn't reached.
 */
export async function findApplication({ id, name }: Pick<AppRecord, 'id' | 'name'>) {
  const reply = await $api.getApplicationList(workspaceIds())
  if (!reply) return false
  if (!succeeded(reply)) return undefined
  const isMeant = (item: MenuItem) => (id ? sameId(item.id, id) : item.title === name)
  const inList = (groups: MenuCategory[]) => groups.flatMap(({ list }) => list).find(isMeant)
  const { resource, itemResource } = reply.data
  const ofCompany = inList(resource)
  const application = ofCompany ?? inList(itemResource)
  return application && { application, isCompanys: Boolean(ofCompany) }
}
