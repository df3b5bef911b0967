import type { Service } from '../core/family'
import { sampleCompany } from './company'
import { sampleContacts } from './contacts'
import { sampleRecords } from './records'
import { sampleRights } from './rights'

/** Fills an empty service with the records of one family. Later ones can rely on the earlier. */
export type Sample = (service: Service) => void | Promise<void>

export const samples: Sample[] = [sampleCompany, sampleRights, sampleContacts, sampleRecords]
