import type { Family } from '../../core/family'
import { messageTables } from './tables'

/** What people are told, and what they have read of it. */
export const messagesFamily: Family = { tables: messageTables }
