import { fieldsAsText } from './fieldsAsText'
import { request, requestFile, type Params as AnyParams } from './httpClient'
import { operations, type Answer, type OperationName, type Sent } from './operations'
import type { Id, Reply } from './reply'
import type { CodePurpose } from './types/codePurpose'
import { upload } from './upload'

/** What can go along with every operation. */
interface Extras {
  /** Names the call, so that the service knows a repeat of it. */
  request_id?: string
  /** Asked beside the page's own matter: the rights in the answer aren't those of the page, and a refusal tells nobody. */
  noCheckPermission?: boolean
}

/** What is undefined isn't sent: a page's query may lack an id, and then the service says so. */
type Params<Name extends OperationName> = Extras & {
  [Field in keyof Sent<Name>]: Sent<Name>[Field] | undefined
}

/** The parameters may be left out where none is needed. */
type Call<Name extends OperationName> = (
  ...params: Partial<Sent<Name>> extends Sent<Name> ? [params?: Params<Name>] : [params: Params<Name>]
) => Promise<Reply<Answer<Name>>>

type Operations = { [Name in OperationName]: Call<Name> }

interface SpecialOperations {
  getCodes: (mobile: string, event?: CodePurpose) => Promise<Reply>
  getExamineCount: (company_id: Id, project_id: Id) => Promise<Reply<Answer<'getExamineCount'>>>
  /** Asks a path that a form template names for its list of options. */
  getDiyApi: <Data = unknown>(params: AnyParams | undefined, path: string) => Promise<Reply<Data>>
  /** Fails when there is no file, with what the service says. */
  downloadExamineList: (filter: Params<'downloadExamineList'>, name: string) => Promise<File>
  upload: typeof upload
}

const named = Object.fromEntries(
  Object.entries(operations).map(([name, { method, path, sendsToken }]) => [
    name,
    (params?: AnyParams) => request(method, path, params, sendsToken),
  ]),
) as unknown as Operations

/** Every operation of the service by its name. */
export const $api: Omit<Operations, keyof SpecialOperations> & SpecialOperations = {
  ...named,
  getCodes: (mobile, event = 'register') => named.getCodes({ mobile, event }),
  getExamineCount: (company_id, project_id) => named.getExamineCount({ company_id, project_id }),
  saveForm: ({ data_object = [], ...params }) =>
    named.saveForm({ ...params, data_object: fieldsAsText(data_object) }),
  getDiyApi: (params, path) => request('GET', path, params),
  downloadExamineList: (filter, name) =>
    requestFile(operations.downloadExamineList.path, { ...filter }, name),
  upload,
}
