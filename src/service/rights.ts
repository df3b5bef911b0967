import type { Rights } from './types/formRecord'

/**
 * What a right on an application allows. "correct" is to change a record through its form, "edit" to change what others
 * build on, such as a ledger's types; "step" is a change of state on a detail page.
 */
export type Deed = 'view' | 'add' | 'correct' | 'edit' | 'delete' | 'step'

/** The codes on the company side and in the project department: any one of them is enough. */
const codes: Record<Deed, [company: string, project: string]> = {
  view: ['01', '2'],
  add: ['2', '0'],
  correct: ['3', '03'],
  edit: ['3', '35'],
  delete: ['4', '14'],
  step: ['23', '035'],
}

/** The one rule for what pages offer and for what the service accepts. */
export function allows({ auth, project_auth }: Rights, deed: Deed): boolean {
  const [company, project] = codes[deed]
  return holds(auth, company) || holds(project_auth, project)
}

const holds = (held: string, wanted: string) => [...wanted].some((code) => held.includes(code))
