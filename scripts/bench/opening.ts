/*
 * Times four things a user waits for: the first paint, the home after signing in, a list of
 * records and the form of one record. The list and the form are opened on one signed-in phone,
 * which is closed before the other two run on fresh ones. Times within the app are taken inside
 * the page, so that the way between this process and the browser isn't measured.
 */
import type { Page } from '@playwright/test'
import { median, type Figure } from './figure'
import { onPhone, type Phone } from './onPhone'

const SLOWER = 4
const DELAY = 100
const TRIES = 7

/** From the tap on "登录" until the home is there, of which 1500 ms let a message be read. */
async function signInTime({ service, open }: Phone): Promise<number> {
  const { page, devTools } = await open()
  await page.goto(service.url)
  await page.getByPlaceholder('请输入你的手机号').fill(service.accounts[2]!.mobile)
  await page.getByPlaceholder('请输入密码').fill(service.password)
  await page.getByRole('checkbox').tap()
  // Nobody types faster than that.
  await page.waitForTimeout(3000)
  // Slowed only now, so that loading and filling in the form don't take longer than they need.
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER })
  return page.evaluate(async () => {
    const start = performance.now()
    document.querySelector<HTMLElement>('form [type=submit], form .van-button')!.click()
    // A page that is still marked `ahead` doesn't count as the home.
    while (!document.querySelector('.page:not(.ahead) .place-row')) await new Promise(requestAnimationFrame)
    // A frame's callback runs before that frame is painted. The next callback therefore comes
    // after the row has had its turn to be painted.
    await new Promise(requestAnimationFrame)
    return performance.now() - start
  })
}

/** Until the first thing shows on a phone that has never opened the app. */
async function firstPaint({ service, open }: Phone): Promise<number> {
  // A new context for each try starts with an empty cache, as a new phone does.
  const times: number[] = []
  for (let count = 0; count < TRIES; count++) {
    const { page, devTools } = await open()
    await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER })
    await devTools.send('Network.enable')
    // -1 sets no limit to the throughput, so just the delay is felt.
    const speed = { downloadThroughput: -1, uploadThroughput: -1 }
    await devTools.send('Network.emulateNetworkConditions', { offline: false, latency: DELAY, ...speed })
    await page.goto(service.url)
    // Asked again until the entry exists; its time counts from the start of the navigation.
    const paint = await page.waitForFunction(
      () => performance.getEntriesByName('first-contentful-paint')[0]?.startTime,
    )
    times.push((await paint.jsonValue())!)
    await page.context().close()
  }
  return median(times)
}

/** How long a user waits for the pages of his day, on a slow phone and over a slow line. */
export const opening = () =>
  onPhone(async (phone): Promise<Figure[]> => {
    const { service, open } = phone
    const { page, devTools } = await open(2)
    const slow = (rate: number) => devTools.send('Emulation.setCPUThrottlingRate', { rate })

    await page.goto(`${service.url}/#/pages/project/index`)
    // The code of the daily pages comes meanwhile.
    await page.waitForTimeout(6000)
    await slow(SLOWER)
    const list = '/pages/project/workbench/construction/index?title=施工合同&dish_id=0'
    const [listFrame, listData] = await drawnAfter(page, list, '.navbar', '.card')
    // The form needs the id of an existing record, so the list is opened once more and its first
    // card tapped.
    await page.evaluate((address) => (location.hash = address), list)
    await page.locator('.page:visible .card').first().tap()
    await page.waitForURL(/details/)
    // The query stands behind the hash, where `searchParams` doesn't see it. Without the `#`, an
    // address ending in `/#/pages/x?id=5` has an ordinary query, and the id is 5.
    const id = new URL(page.url().replace('#', '')).searchParams.get('id')
    const [formFrame, formData] = await drawnAfter(
      page,
      `/pages/form/index?title=施工合同&id=${id}`,
      '.navbar',
      '.field',
    )

    // Closed first, so that this page takes no processor time from the measurements below.
    await page.context().close()

    return [
      {
        name: `first paint after a delay of ${DELAY} ms`,
        value: await firstPaint(phone),
        unit: 'ms',
        budget: 800,
      },
      { name: 'from the sign-in to a drawn home', value: await signInTime(phone), unit: 'ms', budget: 1800 },
      {
        name: `a list of records: its frame, ${SLOWER} times slower`,
        value: listFrame!,
        unit: 'ms',
        budget: 100,
      },
      { name: 'its data', value: listData!, unit: 'ms', budget: 120 },
      { name: 'the form of a record: its frame', value: formFrame!, unit: 'ms', budget: 100 },
      { name: 'its data', value: formData!, unit: 'ms', budget: 160 },
    ]
  })

/** Opens the page several times; the medians of the times until each of these is drawn. */
async function drawnAfter(page: Page, address: string, ...selectors: string[]): Promise<number[]> {
  const tries: number[][] = []
  for (let count = 0; count < TRIES; count++) {
    const times = await page.evaluate(
      async ([address, selectors]) => {
        // Earlier pages stay in the document, so with one page there now, the new one is expected
        // at index 1. Looking there keeps a match in an old page from ending the wait.
        const pages = document.querySelectorAll('.page').length
        const start = performance.now()
        location.hash = address
        const times: number[] = []
        for (const selector of selectors) {
          while (!document.querySelectorAll('.page')[pages]?.querySelector(selector)) {
            await new Promise(requestAnimationFrame)
          }
          await new Promise(requestAnimationFrame)
          // Counted from the same start for each selector, so the time of the data includes that
          // of the frame.
          times.push(performance.now() - start)
        }
        return times
      },
      [address, selectors] as const,
    )
    tries.push(times)
    await page.waitForTimeout(500)
    // Going back removes the new page again, so the next try starts from the same number of pages;
    // the pauses let the change finish.
    await page.goBack()
    await page.waitForTimeout(500)
  }
  // Turns the tries around: the first times of all tries give the first median, the second times
  // the second. Of seven sorted times, the median is the fourth.
  return selectors.map((_, index) => median(tries.map((times) => times[index]!)))
}
