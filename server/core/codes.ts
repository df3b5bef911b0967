import { randomInt } from 'node:crypto'
import type { CodePurpose } from '../../src/service/types/codePurpose'
import type { OpenCall } from './family'
import { refuse } from './reply'

const LIFETIME = 10 * 60 * 1000
const WRONG = '验证码错误或已过期'

/** Codes go to a phone, or to the address that is to be unbound. */
type Purpose = CodePurpose | 'unbindEmail'

interface Sent {
  code: string
  expires: number
  /** The device that has used it. */
  usedOn?: string
}

/** The codes that are on their way. There is no text message gateway here: they appear on the console. */
export class VerificationCodes {
  private readonly sent = new Map<string, Sent>()

  constructor(private readonly print: (line: string) => void) {}

  /** A new code for this number or address replaces the one before. */
  send(call: OpenCall, receiver: string, purpose: Purpose): void {
    call.service.attempts.count(call, 'new code', receiver)
    const now = Date.now()
    for (const [key, { expires }] of this.sent) if (expires <= now) this.sent.delete(key)
    const code = String(randomInt(10_000)).padStart(4, '0')
    this.sent.set(`${purpose} ${receiver}`, { code, expires: now + LIFETIME })
    this.print(`验证码 ${receiver} ${purpose} ${code}`)
  }

  /**
   * Refuses a wrong code, before anything costly is done for it. Returns what takes the code, which can't be used again:
   * call that last, right before the writing.
   */
  check(call: OpenCall, receiver: string, purpose: Purpose, code: string): () => void {
    const key = `${purpose} ${receiver}`
    const sent = this.sent.get(key)
    const isOpen = () => sent && !sent.usedOn && sent.expires > Date.now() && this.sent.get(key) === sent
    // Where none was sent there is nothing to guess, and nothing to be counted against the owner.
    if (!isOpen()) refuse(WRONG)
    const wasRight = call.service.attempts.count(call, 'code', receiver)
    if (sent?.code !== code.trim()) refuse(WRONG)
    wasRight()
    return () => {
      if (!sent || !isOpen()) refuse(WRONG)
      sent.usedOn = call.caller.device
    }
  }

  /** Whether this device has just used the code, whose answer may have got lost. */
  isRepeated(call: OpenCall, receiver: string, purpose: Purpose, code: string): boolean {
    const sent = this.sent.get(`${purpose} ${receiver}`)
    if (!sent || sent.usedOn !== call.caller.device || sent.expires <= Date.now()) return false
    const wasRight = call.service.attempts.count(call, 'code', receiver)
    if (sent.code !== code.trim()) return false
    wasRight()
    return true
  }

  /** Refuses a wrong code and takes the right one. */
  use(call: OpenCall, receiver: string, purpose: Purpose, code: string): void {
    this.check(call, receiver, purpose, code)()
  }
}
