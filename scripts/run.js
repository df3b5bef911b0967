import { spawn } from 'node:child_process'

/**
 * Runs a command line and keeps what it prints, to be shown when it failed. Ctrl-C ends this process once the command
 * has cleared up, which would destroy what the next start does meanwhile; a second one ends it at once.
 * @param {string} command
 * @returns {Promise<{ ok: boolean, output: string }>}
 */
export function run(command) {
  const color = process.stdout.isTTY ? { FORCE_COLOR: '1' } : { NO_COLOR: '1' }
  return new Promise((resolve) => {
    const child = spawn(command, {
      shell: true,
      stdio: ['ignore', 'pipe', 'pipe'],
      env: { ...process.env, ...color },
    })
    let output = ''
    const keep = (/** @type {string} */ text) => (output += text)
    child.stdout.setEncoding('utf8').on('data', keep)
    child.stderr.setEncoding('utf8').on('data', keep)
    let isBrokenOff = false
    const breakOff = () => (isBrokenOff = true)
    process.once('SIGINT', breakOff)
    child.on('close', (code) => {
      process.off('SIGINT', breakOff)
      if (isBrokenOff) process.kill(process.pid, 'SIGINT')
      else resolve({ ok: code === 0, output })
    })
  })
}
