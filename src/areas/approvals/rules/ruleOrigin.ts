import type { RulePlace } from '@/service/types/approvalRule'
import { isCompanySide, templatePlace } from '../approvalPlace'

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
 * "xm" for project departments. A message from a project department where the user isn't at the moment gives its id.
 */
export function ruleOrigin(type = 'qy'): RuleOrigin {
  const place = templatePlace()
  if (Number(type)) place.project_id = type
  if (!isCompanySide()) {
    return {
      side: 'department',
      name: '当前项目部',
      process: '项目部子流程',
      color: '#7827F3',
      background: '#E6D5FB',
      place,
    }
  }
  if (type === 'qy') {
    return {
      side: 'headquarters',
      name: '企业总部',
      process: '企业总部',
      color: '#36976C',
      background: '#E8FFF4',
      place,
    }
  }
  return {
    side: 'departments',
    name: '项目部',
    process: '企业子流程',
    color: 'var(--waiting)',
    background: '#FFF1DA',
    place: { ...place, project_id: 0, type: 2 },
  }
}
