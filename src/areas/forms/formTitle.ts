import type { PageRoute } from '@/app/navigation/pageTable'
import type { QueryValues } from '@/platform/pageQuery'
import type { Id } from '@/service/reply'
import type { FormField } from '@/service/types/formField'
import type { ExtSelectEntry, FormRecordDetails, RecordColumns } from '@/service/types/formRecord'
import type { FormValues } from './fieldValues'
import type { Given } from './given'
import type { Picks } from './picks'

/** What a save writes beside the fields, for lists to filter, sort and add up. */
export type SavedColumns = {
  [Column in keyof RecordColumns | 'msg_type' | 'history_key' | 'history_val']?: string | number
}

/** What a form was opened with, and what was picked in it. */
export interface FormStart {
  /** The record that is edited; empty for a new one and for a copy. */
  id?: Id
  /** The record that is edited or copied, as it is stored. */
  stored?: Partial<FormRecordDetails>
  /** The record that this one answers, such as the inquiry of a quote. */
  citeId?: string
  enquiryType?: string
  given: Given
  /** The project department has another record of those that are `unique`. */
  isTaken?: boolean
  /** The drive folder of the application that the user came from. */
  dishId?: Id
}

type ColumnRule = (fields: FormField[], start: FormStart) => string | number | undefined

export interface SavedRecord {
  id: Id
  columns: SavedColumns
  isNew: boolean
}

/** All that the app knows about a form title. A title with a list and a page of its own is a `RecordBook`. */
export interface FormTitle {
  title: string
  /** Further titles with the same form. */
  also?: string[]
  form?: TitleRules
}

/** Everything in which the form of one title differs from the others. */
export interface TitleRules {
  /** Its records belong to the company and not to a project department. */
  ofCompany?: boolean
  /**
   * The page that takes the form's place after a save, or none to go back; by default that of the record, where the
   * table of record types has one for the title.
   */
  next?: PageRoute | ((saved: SavedRecord) => { route: PageRoute; query: QueryValues } | undefined)
  /** How many pages the app goes back after a save, in place of `next`. */
  back?: number
  /** A deleted record goes to the recycle bin. */
  recycled?: boolean
  neverDeleted?: boolean
  /** What else an edit of the stored record changes, so that the user is asked before it is saved. */
  warning?: (stored: Partial<FormRecordDetails>) => string | undefined

  /** Which of the picked things that lie in storage the form may be opened with. */
  takes?: (keyof Given)[]
  /** The records of which a project department has one at most, as a filter of their list. */
  unique?: ExtSelectEntry[]
  /** Changes the loaded fields before they are shown. */
  prepare?: (fields: FormField[], start: FormStart) => void
  /** Fields, by title or id, that stay as they are when the form is opened with `isAddForm`. */
  fixed?: string[]
  /** Fields, by title, whose values what the form was given decides. */
  decided?: (given: Given) => string[]
  /** Fields that must be filled in under a condition. */
  required?: Record<string, (values: FormValues) => boolean>
  /** Values that follow from others. */
  follow?: (values: FormValues, given: Given) => FormValues
  /** Units of inputs that follow from values; undefined leaves one as it is. */
  units?: (values: FormValues) => Record<string, string | undefined>
  /** What a picked material or contract fills in besides its own field. */
  fromPick?: (pick: Picks['选择材料']) => FormValues

  /** Columns by the fields of the record; `fieldColumns` has those that any title writes. */
  columns?: Partial<Record<keyof SavedColumns, ColumnRule>>
  /** Changes the fields, which are copies, before they are stored. */
  finish?: (fields: FormField[], start: FormStart) => void

  /** The titles whose records may be linked to a record of this one. */
  links?: (keyof typeof import('../titles'))[]
  /** The page on which every field that picks from a page does so. */
  picker?: PageRoute
  /** Such fields can be typed into as well. */
  typedPicks?: boolean
  /** Only one person can be chosen for a field. */
  onePerson?: boolean
  /** What a row of a group that repeats is about, in the question before it is removed. */
  rowName?: string
  /** New rows don't take over the template's values. */
  emptyRows?: boolean
  /** 联系电话 takes several numbers. */
  moreNumbers?: boolean
  /** Sources that the attachments don't offer. */
  hiddenSources?: ('snapshot' | 'watermark')[]
  /** Titles that 其他信息 starts with. */
  entries?: string[]

  /** Width of the labels, in units of the 750 that a screen is wide. */
  labelWidth?: number
  /** Headings above fields; an empty text takes a general one away. */
  headings?: Record<string, string>
  /** Further fields that begin a section. */
  gaps?: string[]
  /** The general headings and sections don't count here. */
  ownSections?: boolean
  /** Lines below fields. */
  hints?: Record<string, (field: FormField) => string>
}
