import { store } from '@/app/session/store'
import type { RulePlace } from '@/service/types/approvalRule'

/** From where the applications start that a rule is for, as its pages say it. */
export interface RuleOrigin {
  /** A project department sets its own part; the company sets those of the headquarters and of all departments. */
  side: 'department' | 'headquarters' | 'departments'
  name: string
  /** What is set there. */
  process: string
  color: string
  background: string
  place: RulePlace
}

/**
 * The origin that a page is about. On the company side its query says so: `type` "qy" (or none) for the headquarters,
 * "xm" for project departments.
 */
export function ruleOrigin(type = 'qy'): RuleOrigin {
  const { company_id, project_id } = store
  if (store.vuex_approve === 'project') {
    return {
      side: 'department',
      name: '当前项目部',
      process: '项目部子流程',
      color: '#7A2AF5',
      background: '#E6D5FB',
      place: { company_id, project_id, type: 2 },
    }
  }
  if (type === 'qy') {
    return {
      side: 'headquarters',
      name: '企业总部',
      process: '企业总部',
      color: '#36976C',
      background: '#E8FFF4',
      place: { company_id, project_id: '', type: 1 },
    }
  }
  return {
    side: 'departments',
    name: '项目部',
    process: '企业子流程',
    color: 'var(--waiting)',
    background: '#FFF1DA',
    place: { company_id, project_id: 0, type: 2 },
  }
}
