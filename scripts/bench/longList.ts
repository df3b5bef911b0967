/*
 * Measures the longest pause between two frames while a long list takes in another portion.
 * Replies of the service are stretched on their way to the page, so the list gets long without
 * that many records being stored. The list is drawn at full speed; after that the processor is
 * slowed and the end is reached several times, each time for one more portion.
 */
import type { ApiReply } from '../../src/service/reply'
import type { FormRecordList } from '../../src/service/types/formRecord'
import { median, type Figure } from './figure'
import { onPhone } from './onPhone'

const ROWS = 2000
const PORTION = 15
const SLOWER = 4
const TRIES = 9

/** How long a slow phone stands still when more records come to the end of a long list. */
export const longList = () =>
  onPhone(async ({ service, open }): Promise<Figure[]> => {
    const { page, devTools } = await open(2)
    // Whatever page the list asks for, the service is asked for the first, and its records are
    // repeated under new ids. Page 1 brings the ids 2000 to 3999, page 2 those from 4000 to 4014,
    // so none occurs twice.
    await page.route('**/api/form/get_list?*', async (route) => {
      const asked = Number(new URL(route.request().url()).searchParams.get('page'))
      const response = await route.fetch({
        url: route
          .request()
          .url()
          .replace(/page=\d+/, 'page=1'),
      })
      const { data, ...reply } = (await response.json()) as ApiReply<FormRecordList>
      // The first portion brings all that the user has scrolled through already.
      const records = Array.from({ length: asked === 1 ? ROWS : PORTION }, (_, index) => ({
        ...data.data[index % data.data.length]!,
        id: asked * ROWS + index,
      }))
      // A distant last page keeps the list asking for more.
      await route.fulfill({ json: { ...reply, data: { ...data, data: records, last_page: ROWS } } })
    })
    await page.goto(`${service.url}/#/pages/project/workbench/contact_form/index`)
    await page.locator('.page-scroll .card').first().waitFor()
    // Scrolls to the end frame by frame until the whole first portion stands in the document.
    await page.evaluate(async (rows) => {
      const scroller = document.querySelector('.page-scroll')!
      while (scroller.getElementsByClassName('card').length < rows) {
        scroller.scrollTop = scroller.scrollHeight
        await new Promise(requestAnimationFrame)
      }
    }, ROWS)
    await page.waitForTimeout(1000)
    await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER })

    const slowest: number[] = []
    for (let count = 0; count < TRIES; count++) {
      slowest.push(
        await page.evaluate(async () => {
          const scroller = document.querySelector('.page-scroll')!
          const cards = scroller.getElementsByClassName('card')
          // The collection is live and grows with the list, so the count from before has to be
          // kept.
          const before = cards.length
          scroller.scrollTop = scroller.scrollHeight
          let last = await new Promise(requestAnimationFrame)
          let longest = 0
          // Frames count towards the five only once new cards are there. The pauses measured thus
          // cover the wait for the reply, the arrival of the cards and the drawing right after it.
          for (let after = 0; after < 5; after += cards.length > before ? 1 : 0) {
            const now = await new Promise(requestAnimationFrame)
            longest = Math.max(longest, now - last)
            last = now
          }
          return longest
        }),
      )
      await page.waitForTimeout(300)
    }
    return [
      {
        name: `the longest frame when more come to ${ROWS} records, ${SLOWER} times slower`,
        value: median(slowest),
        unit: 'ms',
        budget: 120,
      },
    ]
  })
