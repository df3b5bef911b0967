import type { ApplicationList, MenuItem } from '@/service/types/application'
import { codesOf, companySteps, projectSteps, stepNames } from './levels'

interface MemberRightsSide {
  /** Where the service lists the applications of this side. */
  list: keyof ApplicationList
  codes: (application: MenuItem) => string[]
  text: (application: MenuItem) => string
  /** Looks first whether anything is left to add. */
  checksAdditions?: boolean
}

const companyCodes = ({ auth }: MenuItem) => codesOf(auth)
const projectCodes = ({ project_auth }: MenuItem) => codesOf(project_auth)

/** How the page of a member's rights differs between the company and a project department. */
export const memberRightsSides: Record<'company' | 'project', MemberRightsSide> = {
  company: {
    list: 'resource',
    codes: companyCodes,
    text: (application) => stepNames(companyCodes(application), companySteps),
  },
  project: {
    list: 'itemResource',
    codes: projectCodes,
    text: (application) => stepNames(projectCodes(application), projectSteps('增加')),
    checksAdditions: true,
  },
}
