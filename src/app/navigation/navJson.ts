import { applications } from '@/service/applications'
import type { PageRoute } from './pageTable'

/** The page that each application on the workbench opens, by the title that the service gives the application. */
export const navJson: Partial<Record<string, PageRoute>> = Object.fromEntries(
  applications
    .filter(({ group }) => group.side === 'project' && !('onHome' in group))
    .map(({ title, page }) => [title, page]),
)
