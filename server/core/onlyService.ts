import Libsql from 'libsql'
import { join } from 'node:path'

export class FolderInUse extends Error {
  constructor(folder: string) {
    super(
      `Another service works with the data folder ${folder}. Stop it, or choose another folder with the setting DATA_DIR.`,
    )
  }
}

/** While one that is ending lets go of the folder. */
const PATIENCE = 5000

/**
 * Keeps a second service off the data folder, which would undo what the first has in its memory. The system ends the lock
 * with the process, however that ends. Returns what ends it before.
 */
export function keepOthersOff(dataDir: string, patience = PATIENCE): () => void {
  const lock = new Libsql(join(dataDir, 'service.lock'))
  lock.exec(`pragma busy_timeout = ${patience}`)
  try {
    lock.exec('begin exclusive')
  } catch (error) {
    lock.close()
    if ((error as { code?: string }).code !== 'SQLITE_BUSY') throw error
    throw new FolderInUse(dataDir)
  }
  return () => lock.close()
}
