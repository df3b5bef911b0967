import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'
import { run } from './run.js'

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome.exe']

/** @param {string} file */
function isExecutable(file) {
  try {
    accessSync(file, constants.X_OK)
    return true
  } catch {
    return false
  }
}

/** The browser for tests: the setting CHROMIUM, else the first one found on the PATH. */
export function findChromium() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM
  const folders = (process.env.PATH ?? '').split(delimiter)
  return folders.flatMap((folder) => names.map((name) => join(folder, name))).find(isExecutable)
}

/** Installs a browser where there is none and the system lets us; else says what to install. */
export async function installChromium() {
  if (findChromium()) return { ok: true, output: '' }
  const advice =
    'The journeys need a browser. Install Chromium (on Debian and Ubuntu: apt install chromium fonts-noto-cjk)' +
    '\nor name the program of one in the setting CHROMIUM.'
  if (process.getuid?.() !== 0) return { ok: false, output: advice }
  const { ok, output } = await run(
    'apt-get update && DEBIAN_FRONTEND=noninteractive apt-get install -y chromium fonts-noto-cjk',
  )
  return ok && findChromium() ? { ok, output } : { ok: false, output: `${output}\n${advice}` }
}
