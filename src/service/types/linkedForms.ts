import type { Id } from '../reply'

/** A record in a list of links. */
export interface LinkedForm {
  id: Id
  name: string
  /** The form title; with "详情" after it, the name of its detail page. */
  title: string
  /** The id of its template. */
  module_id: Id
  /** Linked; others are offered only. */
  selected: boolean | number
  htPrice?: string
  gys?: string
  ht_no?: string
}

/** The records of one form title that a record links to. */
export interface LinkedFormGroup {
  title: string
  list: LinkedForm[]
  /** The ids of the linked ones. */
  checked: Id[]
  show: boolean
  type?: number
}

/** The records that link to a record, by their form title. */
export type CitingForms = Record<string, { id: Id; form_id: Id; form_data_title: string }[]>
