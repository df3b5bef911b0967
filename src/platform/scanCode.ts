import { askOver } from './askOver'
import { explainDuring } from './permissionPrompt'

/** Reads a QR code with the camera or from a picture; undefined when the user gives up. */
export const scanCode = (): Promise<string | undefined> =>
  explainDuring('scanCode', async () => {
    const { default: CodeScanner } = await import('./CodeScanner.vue')
    return askOver<string>(CodeScanner)
  })
