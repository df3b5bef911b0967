import { chromium, type BrowserContextOptions, type CDPSession, type Page } from '@playwright/test'
import config from '../../playwright.config'
import { startService, type Service } from '../../tests/service'
import { signedInStorage } from '../../tests/session'

export interface Phone {
  service: Service
  /** A new page, on which this sample account is signed in. */
  open: (account?: number) => Promise<{ page: Page; devTools: CDPSession }>
}

/** A service of its own with the phone of the journeys, for as long as the work takes. */
export async function onPhone<Result>(work: (phone: Phone) => Promise<Result>): Promise<Result> {
  const service = await startService()
  const { launchOptions, ...phone } = config.use!
  const browser = await chromium.launch(launchOptions)
  try {
    return await work({
      service,
      async open(account) {
        const options: BrowserContextOptions = { ...phone }
        if (account !== undefined) {
          const { mobile } = service.accounts[account]!
          options.storageState = await signedInStorage(service.url, mobile, service.password)
        }
        const page = await (await browser.newContext(options)).newPage()
        // A private window, as this is one, draws the tab's icon anew at each page; those of users don't.
        await page.addInitScript(() =>
          addEventListener('DOMContentLoaded', () =>
            document.querySelector('link[rel=icon]')?.setAttribute('href', 'data:,'),
          ),
        )
        return { page, devTools: await page.context().newCDPSession(page) }
      },
    })
  } finally {
    await browser.close()
    await service.stop()
  }
}
