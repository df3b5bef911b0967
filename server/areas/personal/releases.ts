import type { Family } from '../../core/family'
import { pageOf } from '../../core/paging'
import { refuse } from '../../core/reply'
import { releaseNotes } from './texts/releaseNotes'

const listed = releaseNotes.map(({ id, title, createtime }) => ({ id, title, createtime }))

/** What each version of the app has brought, the newest first. */
export const releasesFamily: Family = {
  openOperations: {
    getVersionUpdate: ({ params }) => pageOf(listed, params),

    getVersionInfo: ({ params }) => {
      const [newest] = listed
      return newest && isOlder(params.text('version'), newest.title) ? { info: newest } : {}
    },

    getVersionDetail: ({ params }) =>
      releaseNotes.find(({ id }) => id === params.id('id')) ?? refuse('版本不存在'),
  },
}

/** Whether a version such as "1.9.0" comes before another, such as "1.10.0". */
function isOlder(version: string, than: string): boolean {
  const [parts, others] = [version, than].map((text) => text.split('.').map(Number)) as [number[], number[]]
  const place = others.findIndex((part, index) => part !== (parts[index] || 0))
  return place >= 0 && (parts[place] || 0) < others[place]!
}
