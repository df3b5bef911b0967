import { topPage } from '@/platform/pageStack'
import { currentCompanyId, currentProjectId } from '../session/workspace'

/** What a file in the object storage belongs to. */
export type StorageArea =
  | 'system'
  | 'approver'
  /** The company's drive, and what is attached to records. */
  | 'c_qvbank'
  | 'public'
  | 'p_qvbank'
  | 'workbench'
  | 'snapshot'

/** The folder of an area: of the current company and of the project department that the page on top is about. */
export function getFileNamePre(area: StorageArea): string {
  const company = currentCompanyId() ? `网盘/${currentCompanyId()}/` : '网盘/'
  const project = `${company}项目/${topPage.value?.query.project_id || currentProjectId()}/`
  const folders: Record<StorageArea, string> = {
    system: '系统/',
    approver: '系统/审批/',
    c_qvbank: `${company}企业霁匣/`,
    public: `${company}公共资源/`,
    p_qvbank: `${project}项目霁匣/`,
    workbench: `${project}工作台/`,
    snapshot: `${project}随手拍/`,
  }
  return folders[area]
}
