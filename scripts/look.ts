/*
 * Opens one route of the running app in a browser set up like the tests' phone, taps through it if
 * asked, then writes a screenshot and prints the faults found. Settings for the phone come from
 * the Playwright config, and errors of the page go to the console along the way. Each load or tap
 * is followed by settle, so that the next step meets a finished page.
 */
import { chromium, type Page } from '@playwright/test'
import { parseArgs } from 'node:util'
import { faultsOn } from '../tests/faults'
import { signedInStorage } from '../tests/session'
import config from '../playwright.config'

const usage = `Takes a picture of one page of the running app, as a phone shows it, and says what on it can't be read or has no
name.

  npx tsx scripts/look.ts <route> [query] [--as <mobile>] [--tap <text>]… [--full] [--out page.png]

  --as     signs this sample account in first
  --tap    taps what shows this text; several are tapped in turn
  --full   the whole length of the page
Settings: APP_URL (http://127.0.0.1:8600), SAMPLE_PASSWORD (the one that the service was started with)`

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    as: { type: 'string' },
    tap: { type: 'string', multiple: true, default: [] },
    full: { type: 'boolean', default: false },
    out: { type: 'string', default: '/tmp/page.png' },
  },
})
const [route, query = ''] = positionals
if (!route) {
  console.log(usage)
  process.exit(1)
}

const url = process.env.APP_URL ?? 'http://127.0.0.1:8600'
/**
 * The launch options belong to the browser; the rest describes the phone and goes to its context,
 * where the values after the spread win.
 */
const { launchOptions, ...phone } = config.use!
const browser = await chromium.launch(launchOptions)
try {
  const context = await browser.newContext({
    ...phone,
    reducedMotion: 'reduce',
    deviceScaleFactor: 2,
    storageState: values.as
      ? await signedInStorage(url, values.as, process.env.SAMPLE_PASSWORD ?? '')
      : undefined,
  })
  // Listening starts before the page exists, so that errors of its first load are printed too.
  context.on('weberror', (event) => console.log(event.error().stack))
  context.on('console', (message) => {
    if (['error', 'warning'].includes(message.type())) console.log(`${message.type()}: ${message.text()}`)
  })
  const page = await context.newPage()
  await page.goto(`${url}/#/${route}?${query}`)
  await settle(page)
  for (const text of values.tap) {
    const target = page.getByText(text).filter({ visible: true }).first()
    // A failed tap is reported and the run goes on: the picture then shows how far it came.
    await target.tap({ timeout: 2000 }).catch(() => console.log(`Nothing to tap shows "${text}"`))
    await settle(page)
  }
  if (values.full) await stretch(page)
  await page.screenshot({ path: values.out })
  console.log(`${values.out} shows ${decodeURIComponent(page.url())}`)
  for (const fault of await faultsOn(page)) console.log(fault)
} finally {
  await browser.close()
}

/** Waits until what was asked for has come. */
async function settle(page: Page) {
  await page.waitForLoadState('networkidle')
  await page.waitForTimeout(100)
  // A tap opens a page without a new load; its mark is there before anybody sees it.
  const isWaiting = () => [...document.querySelectorAll('.van-loading')].some((mark) => mark.clientHeight)
  // The function runs inside the page and can use nothing from this script. A hidden mark has a
  // clientHeight of 0 and doesn't count.
  while (await page.evaluate(isWaiting)) await page.waitForTimeout(100)
}

/** Makes the phone as tall as its page, which scrolls inside the screen. */
async function stretch(page: Page) {
  // Exactly one scroller may be visible here, as Playwright refuses to evaluate on several.
  const height = await page.locator('.page-scroll:visible').evaluate((scroller) => scroller.scrollHeight)
  await page.setViewportSize({ width: 390, height })
}
