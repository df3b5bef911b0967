/*
 * Hands phone numbers and mail addresses to the phone through tel: and mailto: links.
 */
import { explainBefore } from './permissionPrompt'

export function callPhone(number: string) {
  explainBefore('phoneCall')
  location.href = `tel:${number.replace(/\s/g, '')}`
}

export function writeMail(address: string) {
  location.href = `mailto:${address}`
}
