import { storageGet } from '@/platform/storage'
import type { Id } from '@/service/reply'

/** An application as pages hand it to its settings. */
export interface AppRecord {
  id?: Id
  name?: string
  icon?: string
  /** 1 in use, 2 paused. */
  type?: number
  /** 2 offers settings of its own. */
  status?: number
  menu_type?: string
  /** 1 for one that the company has made itself. */
  is_del?: number
}

/** The application that the user came from, as the workbench stored it. */
export function currentApplication(): AppRecord | undefined {
  const stored = storageGet<string | AppRecord>('appinfo')
  try {
    return (typeof stored === 'string' ? (JSON.parse(stored) as AppRecord | null) : stored) || undefined
  } catch {
    return undefined
  }
}
