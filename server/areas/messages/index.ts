import type { Family } from '../../core/family'
import { readKind, readOne, readSource } from './marks'
import { messageTables } from './message'
import { messagesOfKind, systemMessages } from './read'
import { isSourceQuiet, noticeSettings, setSourceQuiet } from './settings'
import { messageGroups, messageKinds, messageSources } from './sources'

/** What people are told (tell.ts), what they have read of it, and what they want to hear. */
export const messagesFamily: Family = {
  tables: messageTables,
  operations: {
    getMessageList: messageSources,
    getMessageTypeTwo: messageKinds,
    getApplicationMessage: messageGroups,
    getTypeList: messagesOfKind,
    getSystemMessage: systemMessages,
    save_is_read: readOne,
    typeMessageRead: readKind,
    allMessageRead: readSource,
    getDisturb: isSourceQuiet,
    setDisturb: setSourceQuiet,
    setMenuDisturb: noticeSettings,
  },
}
