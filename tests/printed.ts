import { setTimeout as wait } from 'node:timers/promises'

interface SampleAccount {
  mobile: string
  name: string
  role: string
}

const LIMIT = 60_000

/** What a service prints, read as by the person in front of it. */
export class Printed {
  text = ''

  /** Waits for a line; gives the first group of the newest one. */
  read = async (line: RegExp, runs = () => true) => {
    for (const end = Date.now() + LIMIT; Date.now() < end && runs(); await wait(20)) {
      const found = [...this.text.matchAll(line)].at(-1)
      if (found) return found[1]!
    }
    throw new Error(`The service didn't print ${line}, but:\n${this.text}`)
  }

  /** The newest code sent to this number for this purpose. Each is given once, as the user reads it once. */
  code = async (mobile: string, event: string) => {
    const line = new RegExp(`^验证码 ${mobile} ${event} (\\d+)$`, 'gm')
    const code = await this.read(line)
    this.text = this.text.replace(line, '')
    return code
  }

  accounts = (): SampleAccount[] =>
    [...this.text.matchAll(/^示例账号 (\S+) (\S+) (.+)$/gm)].map(([, mobile, name, role]) => ({
      mobile: mobile!,
      name: name!,
      role: role!,
    }))
}
