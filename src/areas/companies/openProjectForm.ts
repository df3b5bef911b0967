import { goPage } from '@/app/navigation/goPage'
import { currentCompanyId } from '@/app/session/workspace'
import { ifStillHere } from '@/platform/pageStack'
import { underVeil } from '@/platform/toast'
import { $api } from '@/service/api'
import { succeeded, type Id } from '@/service/reply'

/** Opens the form for a new project department, of the current company unless another is named. */
export async function openProjectForm(id?: Id) {
  const reply = await ifStillHere(underVeil($api.getCompanyInfo({ id: id || currentCompanyId() })))
  if (reply === undefined) return
  const title = succeeded(reply) ? reply.data.name : ''
  goPage('pages/manage/enterprise/create_project_form/index', { id, title })
}
