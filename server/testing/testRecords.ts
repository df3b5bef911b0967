import { applicationCalled, type ApplicationName } from '../../src/service/applications'
import type { FormField } from '../../src/service/types/formField'
import type { OperationName } from '../../src/service/operations'
import { templateOf, type FormName } from '../areas/forms/templates'
import type { CallAs } from './operationCalls'
import { startTestService } from './testService'

type Values = Record<string, unknown>
type Params = Record<string, string | number>

/** People of the sample company, by what they may do in its first project department. */
const mobiles = {
  /** The company's super administrator. */
  boss: '13800000001',
  /** Runs the first project department. */
  manager: '13800000003',
  /** Runs another project department of the company. */
  neighbour: '13800000004',
  /** May see, add and edit there. */
  worker: '13800000007',
  /** As the worker, until a test takes rights away. */
  other: '13800000010',
}
export type Who = keyof typeof mobiles

/** The sample company without its sample records, with the steps by which the app keeps records. */
export async function startTestRecords() {
  const service = await startTestService({ sample: true })
  for (const table of [
    'form_records',
    'form_choices',
    'form_history',
    'ledgers',
    'supplier_groups',
    'stock_items',
  ]) {
    service.db.exec(`delete from ${table}`)
  }
  const tokens = new Map<Who, string>()
  for (const [who, mobile] of Object.entries(mobiles)) {
    const { data } = await service.call('userPasswordLogin', {
      mobile,
      password: 'sample',
    })
    tokens.set(who as Who, data.userinfo.token)
  }
  const projects = service.db.all<{ id: number; company_id: number }>(
    'select id, company_id from projects order by id',
  )
  const [{ id: project_id, company_id }, { id: other_project }] = projects as [
    (typeof projects)[0],
    (typeof projects)[0],
  ]

  const as: CallAs<Who> = (who: Who, operation: OperationName, params?: object) =>
    service.send(operation, { company_id, project_id, ...params }, tokens.get(who))

  const tokenOf = (who: Who) => tokens.get(who)

  /** The fields of a title with these values, by the titles of the fields. */
  function filled(title: FormName, values: Values): FormField[] {
    const fields = structuredClone(templateOf(title).object)
    for (const field of fields)
      if (field.title in values) Object.assign(field, { value: values[field.title] })
    return fields
  }

  /** Saves as the record form does: "&" and "+" written out inside the fields. */
  const saveFields = (who: Who, fields: FormField[], params: Params) =>
    as(who, 'saveForm', {
      data_object: JSON.stringify(fields).replaceAll('&', '%26').replaceAll('+', '%2B'),
      ...params,
    })

  async function add(who: Who, title: FormName, values: Values, columns: Params = {}): Promise<number> {
    const form_id = templateOf(title).id
    const reply = await saveFields(who, filled(title, values), { form_id, id: '', ...columns })
    if (reply.code !== 1) throw new Error(reply.msg)
    return reply.data.id
  }

  const details = async (who: Who, id: number) => (await as(who, 'getFormDetails', { id })).data

  const list = async (who: Who, title: string, params: Params = {}) =>
    (await as(who, 'getFormList', { title, ...params })).data

  /** Gives somebody just these rights on an application of the first project department. */
  const grant = (who: Who, application: ApplicationName, project_auth: string) =>
    service.db.run(
      `insert into application_members (application_id, company_id, project_id, user_id, project_auth)
       select ?, ?, ?, id, ? from users where mobile = ?
       on conflict do update set project_auth = excluded.project_auth`,
      applicationCalled(application).id,
      company_id,
      project_id,
      project_auth,
      mobiles[who],
    )

  return {
    ...service,
    company_id,
    project_id,
    other_project,
    as,
    tokenOf,
    filled,
    saveFields,
    add,
    details,
    list,
    grant,
  }
}

export const valueIn = (fields: FormField[], title: string): unknown =>
  fields.find((field) => field.title === title)?.value
