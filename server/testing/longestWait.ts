/** For as long one call may keep all others waiting: in milliseconds of the processor, however busy the machine is. */
export const LONGEST_WAIT = 250

/** The longest time for which nobody else is served during some work. */
export async function longestWait(work: () => Promise<unknown>): Promise<number> {
  let longest = 0
  let isOver = false
  let last = process.cpuUsage()
  const serveOthers = () => {
    longest = Math.max(longest, process.cpuUsage(last).user / 1000)
    last = process.cpuUsage()
    if (!isOver) setImmediate(serveOthers)
  }
  setImmediate(serveOthers)
  try {
    await work()
  } finally {
    isOver = true
    serveOthers()
  }
  return longest
}
