import { expect, test as base, type Browser, type BrowserContext, type Page } from '@playwright/test'
import { startSampleService, type SampleService } from './sampleService'
import { signedInStorage } from './session'

export { expect }

interface Phone {
  /** With the sample company as it was founded, whatever other journeys have done. */
  service: SampleService
  /** Signs a sample account in on this phone, at once; go to a page of the app after it. */
  signIn: (page: Page, mobile: string) => Promise<void>
  /** The phone of somebody else, for what happens between two users. */
  otherPhone: Page
  /** The errors in the browser's console that this test brings about on purpose. */
  expectedErrors: RegExp | undefined
}

/** Notes every error that the app leaves in the browser. */
function watch(context: BrowserContext, expected: RegExp | undefined) {
  const errors: string[] = []
  const note = (text: string) => expected?.test(text) || errors.push(text)
  context.on('weberror', (event) => note(event.error().stack ?? event.error().message))
  context.on('console', (message) => {
    if (message.type() === 'error') note(`${message.text()} ${message.location().url}`)
  })
  return errors
}

/** Journeys tap faster than any finger: for the app, each tap comes a second after the last one. */
function slowDown() {
  let time = 0
  const date = (event: Event) => Object.defineProperty(event, 'timeStamp', { value: (time += 1000) })
  window.addEventListener('mousedown', date, { capture: true })
}

export const test = base.extend<Phone>({
  service: async ({}, use) => {
    const service = await startSampleService()
    await use(service)
    await service.stop()
  },
  baseURL: ({ service }, use) => use(service.url),
  expectedErrors: [undefined, { option: true }],
  context: async ({ context, expectedErrors }, use) => {
    const errors = watch(context, expectedErrors)
    await context.addInitScript(slowDown)
    await use(context)
    expect(errors, 'errors in the browser').toEqual([])
  },
  otherPhone: async ({ browser, expectedErrors }: { browser: Browser; expectedErrors?: RegExp }, use) => {
    const context = await browser.newContext()
    const errors = watch(context, expectedErrors)
    await context.addInitScript(slowDown)
    await use(await context.newPage())
    await context.close()
    expect(errors, 'errors in the browser of the other phone').toEqual([])
  },
  signIn: ({ service }, use) =>
    use(async (page, mobile) => {
      // The window would go on with the session that it had.
      if (page.url() !== 'about:blank') await page.evaluate(() => sessionStorage.clear())
      await page.goto('about:blank')
      await page.context().setStorageState(await signedInStorage(service.url, mobile, service.password))
    }),
})
