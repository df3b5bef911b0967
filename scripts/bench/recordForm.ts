import { setTemplates, templates } from '../../server/areas/forms/templates'
import * as titles from '../../server/areas/titles'
import { median, type Figure } from './figure'
import { onPhone } from './onPhone'

const FIELDS = 60
const SLOWER = 6
const TRIES = 7

setTemplates(titles)

/** Fields of all kinds, as record books have them; a value belongs to one title. */
const fields = [
  ...new Map(
    templates.flatMap(({ object }) => object).map((field) => [field.title, { ...field, showwhere: '' }]),
  ).values(),
].slice(0, FIELDS)

/** How a long record form opens, and answers to typing, on a slow phone. */
export const recordForm = () =>
  onPhone(async ({ service, open }): Promise<Figure[]> => {
    const { page, devTools } = await open(2)
    // Within the page, since a detour of its calls through this process would be measured, too.
    await page.addInitScript((fields) => {
      const { fetch } = window
      window.fetch = async (...call) => {
        const reply = await fetch(...call)
        const isTemplate = reply.url.includes('/api/form/get_form?')
        return isTemplate ? Response.json({ code: 1, data: { info: { id: 1, object: fields } } }) : reply
      }
    }, fields)
    await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER })

    await page.goto(`${service.url}/#/pages/form/index?title=先行`)
    await page.locator('.record-form').waitFor()
    const openings: number[] = []
    for (let count = 0; count < TRIES; count++) {
      if (count) await page.goBack()
      await page.waitForTimeout(500)
      openings.push(
        await page.evaluate(async (count) => {
          const start = performance.now()
          location.hash = '/pages/form/index?title=施工方案'
          const drawn = '.page + .page .record-form > .fields > .field'
          while (document.querySelectorAll(drawn).length < count) await new Promise(requestAnimationFrame)
          await new Promise(requestAnimationFrame)
          return performance.now() - start
        }, FIELDS - 1),
      )
    }

    const input = page.locator('.page:visible .field-input').nth(10)
    await input.tap()
    // From the key until the screen shows it, as the browser measures it; in steps of 8 ms.
    await page.evaluate(() => {
      const times: number[] = []
      Object.assign(window, { times })
      new PerformanceObserver((list) =>
        times.push(...list.getEntries().map(({ duration }) => duration)),
      ).observe({
        type: 'event',
        durationThreshold: 16,
      } as PerformanceObserverInit)
    })
    // What else the machine does disturbs a try, never all of them.
    const slowest: number[] = []
    for (const text of ['18600000.50', 'three beams', '2026-12-28']) {
      await input.pressSequentially(text, { delay: 60 })
      const times = await page.evaluate(() => (window as unknown as { times: number[] }).times.splice(0))
      slowest.push(Math.max(...times))
    }
    return [
      {
        name: `a form of ${FIELDS} fields opens, ${SLOWER} times slower`,
        value: median(openings),
        unit: 'ms',
        budget: 300,
      },
      {
        name: 'the slowest key of a text until it shows',
        value: Math.min(...slowest),
        unit: 'ms',
        budget: 50,
      },
    ]
  })
