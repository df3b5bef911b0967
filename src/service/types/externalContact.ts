import type { Id } from '../reply'

/** 1 another party of the construction, 2 a supplier, 3 a crew, 4 others. */
export type ContactKind = 1 | 2 | 3 | 4

export interface ContactFields {
  username: string
  mobile: string
  email: string
  company_name: string
  job: string
}

/** Somebody outside the company with whom a project department deals. */
export interface ExternalContactRecord extends ContactFields {
  external_id: Id
  type: ContactKind
  avatar: string
  group_list: Omit<ExternalContactGroup, 'updatetime'>[]
  updatetime: number
}

/** Contacts of one kind that belong together. */
export interface ExternalContactGroup {
  /** Twice the same id. */
  group_id: Id
  id: Id
  name: string
  notes: string
  type: ContactKind
  updatetime: number
}
