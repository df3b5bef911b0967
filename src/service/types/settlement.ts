import type { Id } from '../reply'
import type { InProject } from './place'

/** How far the final account of a project department is; all empty before its first save. */
export interface SettlementFigures {
  id: Id
  /** Names the state from which an edit starts. */
  updatetime: number
  /** When the account was submitted, and over how much. */
  approval_time_str: string
  approval_price: string
  /** What was agreed on after the audit. */
  close_price: string
}

export interface SavedSettlement
  extends InProject, Omit<SettlementFigures, 'approval_time_str' | 'updatetime'> {
  approval_time: string
}

/** A fact about a project, such as 施工单位. */
export interface ProjectFact {
  label: string
  value: string
}

/** What is generally known about a project. */
export interface ProjectOverview {
  id: Id
  /** Names the state from which an edit starts. */
  updatetime: number
  participating_unit: ProjectFact[]
  other: ProjectFact[]
  remark: string
  project_info: { project_name: string; project_department_name: string }
}

export interface SavedOverview extends InProject, Omit<ProjectOverview, 'project_info' | 'updatetime'> {}
