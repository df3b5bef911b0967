import type { Id } from '../reply'
import type { ApprovalControl } from './approvalControl'

/** A template as the group lists carry it. */
export interface TemplateEntry {
  id: Id
  name: string
  /** The icon's address. */
  image: string
  /** 0 once it is paused. */
  status: 0 | 1
  /** 1 when the rule of the place that was asked for is on and has an approver. */
  rule_status: 0 | 1
}

/** "其他", with the id 0, comes last and holds the templates without a group. */
export interface TemplateGroup {
  id: Id
  name: string
  template: TemplateEntry[]
}

export interface ApprovalTemplate {
  id: Id
  name: string
  image: string
  status: 0 | 1
  template_group_id: Id
  template_group_name: string
  label_list: ApprovalControl[]
}

/** What the designer publishes; what else it sends along is passed over. */
export interface PublishedTemplate {
  company_id: Id
  /** Empty for a new template. */
  template_id: Id
  template_group_id: Id
  name: string
  image: string
  /** The whole list, in place of the one before. */
  label_arr: ApprovalControl[]
}

/** The templates asked for: the company's own, those to filter by, those to start from, recommended ones. */
export type TemplateSource = 0 | 1 | 3 | 4

/** A file of applications that was exported before. */
export interface ExportEntry {
  name: string
  createtime: string
  /** The stored address. */
  path: string
}
