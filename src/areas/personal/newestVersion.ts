import type { PagedList } from '@/service/reply'
import type { ReleaseNote } from '@/service/types/personal'

/** The name of the newest version; empty until the list is there. */
export const newestVersion = (releases?: PagedList<ReleaseNote>): string =>
  releases ? (releases.data[0]?.title ?? '1.0.01') : ''
