import { workspaceIds } from '@/app/session/workspace'
import type { ContactKind, ExternalContactRecord } from '@/service/types/externalContact'
import type { PersonRow } from './personRow'

/** The kinds of people outside the company, in the order of their types from 1. Pages name them by their place. */
export const contactKinds = ['参建方', '供应商', '班组', '其他']

/** What every call about contacts of a kind begins with. */
export const ofKind = (kind: number) => ({ ...workspaceIds(), type: (kind + 1) as ContactKind })

export interface ContactRow extends PersonRow {
  contact: ExternalContactRecord
}

export const toContactRow = (contact: ExternalContactRecord): ContactRow => ({
  id: contact.external_id,
  name: contact.username,
  icon: contact.avatar,
  mobile: contact.mobile,
  job: '',
  places: contact.company_name,
  contact,
})
