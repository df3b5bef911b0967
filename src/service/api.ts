import type { Answers } from './answers'
import { request, type Params } from './httpClient'
import { accountOperations } from './operations/accountOperations'
import { approvalOperations } from './operations/approvalOperations'
import type { Endpoint } from './operations/endpoint'
import { formOperations } from './operations/formOperations'
import { projectOperations } from './operations/projectOperations'
import type { Id, Reply } from './reply'
import type { CodePurpose } from './types/codePurpose'
import { upload } from './upload'

const operations = { ...accountOperations, ...projectOperations, ...formOperations, ...approvalOperations }

type Name = keyof typeof operations
type Answer<Key> = Key extends keyof Answers ? Answers[Key] : unknown
type Operations = { [Key in Name]: (params?: Params) => Promise<Reply<Answer<Key>>> }

interface SpecialOperations {
  getCodes: (mobile: string, event?: CodePurpose) => Promise<Reply>
  getExamineCount: (company_id: Id, project_id: Id) => Promise<Reply<Answer<'getExamineCount'>>>
  /** Asks a path that a form template names for its list of options. */
  getDiyApi: <Data = unknown>(params: Params | undefined, path: string) => Promise<Reply<Data>>
  upload: typeof upload
}

function call<Data>(endpoint: Endpoint, params?: Params): Promise<Reply<Data>> {
  const [method, path] = endpoint.split(' ') as [string, string]
  return request<Data>(method, path, params)
}

const named = Object.fromEntries(
  Object.entries(operations).map(([name, endpoint]) => [name, (params?: Params) => call(endpoint, params)]),
) as unknown as Operations

/** Every operation of the service by its name. */
export const $api: Omit<Operations, keyof SpecialOperations> & SpecialOperations = {
  ...named,
  getCodes: (mobile, event = 'register') => call(operations.getCodes, { mobile, event }),
  getExamineCount: (company_id, project_id) => call(operations.getExamineCount, { company_id, project_id }),
  getDiyApi: (params, path) => request('GET', path, params),
  upload,
}
