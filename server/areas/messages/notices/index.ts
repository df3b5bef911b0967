/*
 * Ties the notices table, the lookups by record id and the three calls for listing, reading and
 * saving into one family object.
 */
import { workspaceOf } from '../../../core/access'
import type { Family } from '../../../core/family'
import { findNotice, noticeTables } from './notice'
import { listNotices, noticeDetails } from './read'
import { saveNotice } from './write'

/** What a project department publishes to its members. */
export const noticesFamily: Family = {
  tables: noticeTables,
  seeRecord(call, id) {
    const notice = findNotice(call.db, id)
    // An unknown id has no project or company to ask about, so it skips workspaceOf and the empty
    // result goes back.
    if (notice) workspaceOf(call, notice.project_id, notice.company_id)
    return notice
  },
  nameRecord(db, id) {
    const notice = findNotice(db, id)
    return notice && { title: '通知公告', name: notice.title }
  },
  operations: {
    getProjectMessageList: listNotices,
    getProjectMessageDetail: noticeDetails,
    createProjectMessage: saveNotice,
  },
}
