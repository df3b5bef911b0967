import type { Page } from '@playwright/test'
import { button } from './screen'

const dot = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNkYPhfDwAChwGA60e6kgAAAABJRU5ErkJggg=='

/** A picture of one pixel, which is enough for a photo. */
export const photo = (name: string) => ({ name, mimeType: 'image/png', buffer: Buffer.from(dot, 'base64') })

/** Picks photos from the phone on the sheet of sources that is open. */
export async function pickFromPhone(page: Page, ...names: string[]) {
  const chooser = page.waitForEvent('filechooser')
  await button(page, '相册').tap()
  await (await chooser).setFiles(names.map(photo))
}
