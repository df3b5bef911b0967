import { goPage } from '@/app/navigation/goPage'
import type { PageRoute } from '@/app/navigation/pageTable'
import type { TemplateEntry } from '@/service/types/approvalTemplate'

/** Opens the designer for a new template: an empty one, or a copy. */
export const designTemplate = (from: PageRoute, copied?: TemplateEntry) =>
  goPage('pages/approve/create_template/index', {
    ...(copied && { type: 'copy', id: copied.id }),
    back_url: `/${from}`,
  })
