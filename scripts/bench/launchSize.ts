/*
 * Opens the app on a phone where nobody is signed in and counts the requests that finish until the
 * phone number can be typed. The same list then yields the size of the code, the size of
 * everything and the number of calls to the service.
 */
import type { Request } from '@playwright/test'
import type { Figure } from './figure'
import { onPhone } from './onPhone'

/** What travels to a new phone before its user can sign in. */
export const launchSize = () =>
  onPhone(async ({ service, open }): Promise<Figure[]> => {
    const { page } = await open()
    const received: Request[] = []
    // Listens before the page is opened, so that the document itself is counted.
    page.on('requestfinished', (request) => received.push(request))
    const start = performance.now()
    await page.goto(service.url)
    // Filling waits for an editable field, which is the moment that ends the time.
    await page.getByPlaceholder('请输入你的手机号').fill('1')
    const time = performance.now() - start
    const code = received.filter((request) => ['script', 'stylesheet'].includes(request.resourceType()))
    const calls = received.filter((request) => request.url().includes('/api/'))
    return [
      {
        name: 'scripts and styles until one can sign in',
        value: await sizeOf(code),
        unit: 'KB',
        budget: 120,
      },
      { name: 'everything until one can sign in', value: await sizeOf(received), unit: 'KB' },
      { name: 'requests to the service until then', value: calls.length, unit: '', budget: 0 },
      { name: 'time until then, on this machine', value: time, unit: 'ms' },
    ]
  })

/** As it comes over the wire, compressed, with its headers. */
async function sizeOf(requests: Request[]) {
  // Bytes of headers and bodies, summed and turned into KB: 2,048 bytes are 2.
  const sizes = await Promise.all(requests.map((request) => request.sizes()))
  return sizes.reduce((sum, size) => sum + size.responseHeadersSize + size.responseBodySize, 0) / 1024
}
