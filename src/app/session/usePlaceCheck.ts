import { onPageShow, useLeave } from '@/platform/pageHooks'
import { relaunch } from '@/platform/pageStack'
import { sameId, succeeded } from '@/service/reply'
import { homeRoute } from './enterWorkspace'
import { refreshUser } from './session'
import { currentCompanyId, currentProjectId, leaveWorkspace, takePosition } from './workspace'

/**
 * For a home: the place where the user works may be gone, or he may have been taken out of it, also while the home is
 * open. It then gives way to the place that the service records for him now.
 */
export function usePlaceCheck() {
  const leave = useLeave()

  async function check() {
    const company = currentCompanyId()
    const project = currentProjectId()
    const reply = await refreshUser()
    const hasMoved = !sameId(company, currentCompanyId()) || !sameId(project, currentProjectId())
    if (!company || hasMoved || !succeeded(reply)) return
    const { company_list = [], project_list = [], record_cid, record_pid } = reply.data
    const companies = company_list.map(({ company_id }) => company_id)
    const projects = project_list.map(({ project_id }) => project_id)
    if (project ? projects.some((id) => sameId(id, project)) : companies.some((id) => sameId(id, company)))
      return
    if (!companies.length) {
      leaveWorkspace()
      return leave(0, () => relaunch('pages/index/origin'))
    }
    const position = {
      record_cid: companies.find((id) => sameId(id, record_cid)) ?? companies[0]!,
      record_pid: projects.find((id) => sameId(id, record_pid)) ?? 0,
    }
    takePosition(position, reply.data)
    leave(0, () => relaunch(homeRoute()))
  }

  onPageShow(check)
}
