import { ref, shallowRef } from 'vue'
import { store } from '@/app/session/store'
import { $api } from '@/service/api'
import { sameId, succeeded } from '@/service/reply'
import type { CompanyEntry, ProjectEntry } from '@/service/types/session'
import { useNewest } from '@/service/useNewest'

/** A company with the user's project departments in it. */
export function useCompanyProjects() {
  const shown = ref<CompanyEntry>()
  /** Nothing until they are known, so that nobody takes them for missing. */
  const projects = shallowRef<ProjectEntry[]>()
  const newest = useNewest()

  async function firmInfo(company: CompanyEntry) {
    const { company_id } = company
    if (!sameId(company_id, shown.value?.company_id)) projects.value = storedProjects(company_id)
    shown.value = company
    const reply = await newest(() => $api.getHomeProjectList({ token: store.vuex_token, company_id }))
    if (reply && succeeded(reply)) projects.value = reply.data.project_list
  }
  return { shown, projects, firmInfo }
}

/** As they were at the sign-in, without what waits there. */
function storedProjects(company_id: CompanyEntry['company_id']) {
  const stored = store.vuex_info.project_list?.filter((project) => sameId(project.company_id, company_id))
  return stored?.length ? (stored as ProjectEntry[]) : undefined
}
