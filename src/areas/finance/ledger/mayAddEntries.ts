import { storageGet, storageSet } from '@/platform/storage'
import { projectAllows } from '@/service/rights'
import type { Rights } from '@/service/types/formRecord'

const KEY = 'income_expenditure_add'

/** Whether the user may add entries of 收支明细, as its list said last. The analysis and the categories go by it. */
export const mayAddEntries = {
  keep: ({ project_auth }: Rights) => storageSet(KEY, projectAllows(project_auth, 'add')),
  look: () => storageGet<boolean>(KEY) === true,
}
