import type { QueryValues } from '@/platform/pageQuery'
import { open } from '@/platform/pageStack'
import type { PageRoute } from './pageTable'

/**
 * Opens a page on top of the current one. Its query arrives exactly as given, whatever it holds, so nobody else encodes or
 * decodes. Objects and lists may be in it, too; the page gets them back with `readObject`:
 *
 *     goPage('pages/approve/payment_details/payment_details', { info: application })
 *     const application = readObject<Application>(usePageQuery<'info'>().info)
 */
export function goPage(route: PageRoute, query?: QueryValues) {
  open(route, query)
}
