import { askOver } from './askOver'
import { explainBefore } from './permissionPrompt'

/** Reads a QR code with the camera or from a picture; undefined when the user gives up. */
export async function scanCode(): Promise<string | undefined> {
  explainBefore('scanCode')
  const { default: CodeScanner } = await import('./CodeScanner.vue')
  return askOver<string>(CodeScanner)
}
