import type { Rights } from './types/formRecord'

/**
 * What a right on an application allows. "correct" is to change a record through its form, which whoever may add records
 * may do in a project department, too; "revise" leaves that to those who were given the right to change them. "edit" is to
 * change what others build on, such as a ledger's types; "step" is a change of state on a detail page. "discard" is the
 * narrower right to delete, by which inquiries go.
 */
export type Deed = 'view' | 'add' | 'correct' | 'revise' | 'edit' | 'delete' | 'discard' | 'step'

/**
 * The codes on the company side and in the project department: any one of them is enough. They are given by the steps in
 * `src/areas/applications/levels.ts`.
 */
const codes: Record<Deed, [company: string, project: string]> = {
  view: ['01', '2'],
  add: ['2', '0'],
  correct: ['3', '03'],
  revise: ['3', '3'],
  edit: ['3', '35'],
  delete: ['4', '14'],
  discard: ['4', '4'],
  step: ['23', '035'],
}

const all = (side: 0 | 1) => [...new Set(Object.values(codes).flatMap((wanted) => [...wanted[side]]))].join()

/** All codes that there are, as they are stored: a super administrator holds them. */
export const ALL_COMPANY = all(0)
export const ALL_PROJECT = all(1)

/** The one rule for what pages offer and for what the service accepts. */
export const allows = ({ auth, project_auth }: Rights, deed: Deed): boolean =>
  companyAllows(auth, deed) || projectAllows(project_auth, deed)

/** The same for the rights on one side alone; there are none before they are known. */
export const companyAllows = (auth: string | undefined, deed: Deed): boolean => holds(auth, codes[deed][0])
export const projectAllows = (project_auth: string | undefined, deed: Deed): boolean =>
  holds(project_auth, codes[deed][1])

/**
 * What a list of the company's lets its reader do, by its answer: nothing before that is there, or where he may not look. A
 * service that says nothing about rights leaves it to its answers.
 */
export const answerAllows = (answer: Partial<Rights> | undefined, deed: Deed): boolean =>
  answer !== undefined && (answer.auth === undefined || companyAllows(answer.auth, deed))

/** What `project_auth` is like where it allows this, for a query's `glob`. */
export const projectPattern = (deed: Deed) => `*[${codes[deed][1]}]*`

const holds = (held = '', wanted: string) => [...wanted].some((code) => held.includes(code))
