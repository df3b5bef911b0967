/*
 * Signs in over HTTP, without a browser, and hands back an object that stores records for that
 * user. Adding one fetches the form template by title, fills in the values and posts the result,
 * with the token and the user's current company and project sent along.
 */
import type { ApiReply, Id } from '../../src/service/reply'
import type { FormField, FormTemplate } from '../../src/service/types/formField'
import type { SampleService } from '../sampleService'
import { signInUser } from '../session'

type Values = Record<string, unknown>

/** A user's own line to the service, for records that a test needs before it starts. */
export async function recordsOf({ url, password }: Pick<SampleService, 'url' | 'password'>, mobile: string) {
  const { token, record_cid: company_id, record_pid: project_id } = await signInUser(url, mobile, password)

  async function ask<Data>(method: 'GET' | 'POST', path: string, params: Values): Promise<Data> {
    const values = new URLSearchParams()
    // Later keys win, so params can replace the company or project.
    for (const [name, value] of Object.entries({ company_id, project_id, ...params })) {
      values.set(name, typeof value === 'object' ? JSON.stringify(value) : String(value))
    }
    const address = `${url}/api/form/${path}?token=${token}&source=app`
    const response = await (method === 'GET'
      ? fetch(`${address}&${values}`)
      : fetch(address, { method, body: values }))
    const { code, msg, data } = (await response.json()) as ApiReply<Data>
    // Failures arrive as a code other than 1 in the body, and throwing stops the test at its
    // setup.
    if (code !== 1) throw new Error(`${path}: ${msg}`)
    return data
  }

  return {
    /** Saves a record with these values, by the titles of their fields. */
    async add(title: string, values: Values, columns: Values = {}): Promise<Id> {
      const { info } = await ask<{ info: FormTemplate }>('GET', 'get_form', { title })
      // Values whose title matches no field are dropped silently.
      const fields = info.object.map((field) =>
        field.title in values ? ({ ...field, value: values[field.title] } as FormField) : field,
      )
      // Columns come last, so an id given there replaces the empty one and updates that record.
      const saved = { form_id: info.id, id: '', data_object: fields, ...columns }
      return (await ask<{ id: Id }>('POST', 'save', saved)).id
    },
  }
}
