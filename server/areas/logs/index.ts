/*
 * Registers the work logs with the server: their table, how a log is looked up and named for other
 * areas, and the operations from read.ts and write.ts.
 */
import type { Family } from '../../core/family'
import { findLog, logTables, rightsOnLog } from './log'
import { listLogs, logDays, logDetails } from './read'
import { removeLog, saveLog } from './write'

/** What people note about their days on the site. */
export const logsFamily: Family = {
  tables: logTables,
  seeRecord(call, id) {
    const log = findLog(call, id)
    // Called for its refusal alone; the rights it returns are not needed here. An unknown id
    // passes through as undefined.
    if (log) rightsOnLog(call, log)
    return log
  },
  nameRecord(db, id) {
    const log = db.get<{ content: string }>('select content from work_logs where id = ?', id)
    // A log has no title, so its first line serves: "浇筑\n养护" is named "浇筑".
    return log && { title: '日志', name: log.content.trim().split('\n')[0]! }
  },
  operations: {
    getLogList: listLogs,
    getLogDetail: logDetails,
    getDate: logDays,
    createUserLog: saveLog,
    delUserLog: removeLog,
  },
}
