import { askOver } from './askOver'
import { codeForTap } from './codeForTap'
import { explainDuring } from './permissionPrompt'

const scanner = codeForTap(() => import('./CodeScanner.vue'))

/** Reads a QR code with the camera or from a picture; undefined when the user gives up. */
export const scanCode = (): Promise<string | undefined> =>
  explainDuring('scanCode', async () => {
    const code = await scanner()
    return code && askOver<string>(code.default)
  })
