/*
 * Turns an error from a failed start into a sentence on what to do, by matching its code and
 * message against a list of patterns.
 */
import { resolve } from 'node:path'
import { FolderInUse } from './core/onlyService'

interface Wanted {
  port: number
  dataDir: string
}

/**
 * The first match wins, so order counts. "listen EACCES" has to stand before the general EACCES,
 * or a refused port would be explained as a data folder that can't be written.
 */
const advices: [causes: RegExp, advice: (wanted: Wanted) => string][] = [
  [
    /EADDRINUSE/,
    ({ port }) =>
      `Port ${port} is taken. Stop the program that has it, or choose another port with the setting PORT.`,
  ],
  [
    /listen EACCES/,
    ({ port }) => `Port ${port} is for root alone. Choose one from 1024 on with the setting PORT.`,
  ],
  [/ERR_SOCKET_BAD_PORT/, () => 'The setting PORT has to be a number from 1024 to 65535.'],
  [
    /(EEXIST|ENOTDIR).*mkdir/,
    ({ dataDir }) =>
      `A file is in the way of the data folder ${dataDir}. Choose another folder with the setting DATA_DIR.`,
  ],
  [
    /not a database|disk image is malformed/,
    ({ dataDir }) =>
      `The data in ${dataDir} is damaged. Put a copy of a backup in the place of the whole folder, or move it away to begin anew.`,
  ],
  [
    /EACCES|EPERM|EROFS|readonly database|SQLITE_CANTOPEN|Unable to open/,
    ({ dataDir }) =>
      `The data folder ${dataDir} can't be written. Give it, with all that is in it, to the user who runs the service.`,
  ],
  [
    /ENOSPC|EDQUOT|SQLITE_FULL/,
    ({ dataDir }) => `The disk of the data folder ${dataDir} is full. Make room on it, then start again.`,
  ],
]

/** What to do about a service that doesn't start, where that is known. */
export function adviceFor(error: unknown, { port, dataDir }: Wanted): string | undefined {
  if (error instanceof FolderInUse) return error.message
  // Code and message are joined because some patterns need the one and some the other. A missing
  // code just becomes the word "undefined".
  const cause = `${(error as NodeJS.ErrnoException).code} ${(error as Error).message}`
  const found = advices.find(([causes]) => causes.test(cause))
  // The full path is shown, as a relative one depends on where the service was started.
  return found?.[1]({ port, dataDir: resolve(dataDir) })
}
