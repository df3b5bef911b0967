/*
 * Measures how much one heavy call holds up everybody else. It starts a service, fills it with
 * records and builds parameters close to the limits; then it sends one heavy call at a time, while
 * small calls follow one another until the heavy one is answered. The slowest small call becomes
 * the figure. The order of the calls matters, as later ones read what earlier ones have saved.
 */
import { join } from 'node:path'
import { LONGEST_DATA, MOST_ENTRIES } from '../../server/core/lengths'
import { Database } from '../../server/core/database'
import { MOST_CONTROLS } from '../../server/areas/approvals/controls'
import { setTemplates, templateOf } from '../../server/areas/forms/templates'
import * as titles from '../../server/areas/titles'
import { manyRecords } from '../../server/sample/manyRecords'
import type { ApiReply } from '../../src/service/reply'
import { operations, type OperationName } from '../../src/service/operations'
import { startService } from '../../tests/service'
import { signInUser } from '../../tests/session'
import type { Figure } from './figure'

/** Texts without a character that repeats soon, which is the most work for a search index. */
const text = (length: number) =>
  Array.from({ length }, (_, place) => String.fromCharCode(0x4e00 + ((place * 7919) % 20_000))).join('')

/** Entries of a list, as many and as long as a call can bring. */
const many = <Entry>(entryAt: (place: number) => Entry, most = Infinity) => {
  // The sample entry has a high place, so that a number within it takes as many digits as it may
  // need. One character is added for the comma, and two are taken from the limit for the brackets:
  // with a limit of 1,002 and an entry of 99 characters, 1,000 / 100 gives 10 entries.
  const length = JSON.stringify(entryAt(100_000)).length + 1
  return Array.from({ length: Math.min(most, Math.floor((LONGEST_DATA - 2) / length)) }, (_, place) =>
    entryAt(place),
  )
}

/** How long others wait while one user sends the largest that the service takes, of each kind. */
export async function largestCalls(): Promise<Figure[]> {
  setTemplates(titles)
  const service = await startService()
  try {
    const { mobile } = service.accounts[0]!
    const { token, record_cid } = await signInUser(service.url, mobile, service.password)
    const db = new Database(join(service.dataFolder, 'service.db'))
    const place = {
      company_id: Number(record_cid),
      project_id: db.get<{ id: number }>('select id from projects')!.id,
    }
    const { template_id } = db.get<{ template_id: number }>(
      'select template_id from approval_applications where project_id = ?',
      place.project_id,
    )!
    // Ten project departments with a thousand records of each title.
    const [book] = manyRecords(db, place.company_id, 200)
    db.close()

    // Parameters of the call win over the common place, so `project_id: 0` replaces the project
    // chosen above. Objects and arrays travel as JSON text within one form field.
    async function send(name: OperationName, params: object) {
      const { method, path } = operations[name]
      const values = Object.entries({ ...place, ...params }).map(([key, value]: [string, unknown]) => [
        key,
        typeof value === 'object' ? JSON.stringify(value) : String(value),
      ])
      // The same encoded text serves as the query of a GET or the body of another method; the
      // token stays in the address either way.
      const body = new URLSearchParams(values)
      return method === 'GET'
        ? fetch(`${service.url}${path}?token=${token}&${body}`)
        : fetch(`${service.url}${path}?token=${token}`, { method, body })
    }

    /** The longest that another call takes meanwhile. */
    async function waitDuring(what: string, name: OperationName, params: object) {
      // Set once the answer has been read to its end, not at its first byte, so the small calls go
      // on while a long answer is still arriving.
      let isOver = false
      const call = send(name, params).then(async (response) => ({
        isFile: response.headers.has('content-disposition'),
        answer: Buffer.from(await response.arrayBuffer()),
      }))
      void call.finally(() => (isOver = true))
      let longest = 0
      while (!isOver) {
        const start = performance.now()
        // One small call at a time, read whole before the clock stops. One that begins just before
        // the heavy call ends still counts in full.
        await (await send('getUnFinishCount', {})).arrayBuffer()
        longest = Math.max(longest, performance.now() - start)
      }
      // Read only now: it can take longer than all that is measured.
      const { isFile, answer } = await call
      // An exported file carries no reply code, so its header stands for success.
      const { code, msg } = isFile ? { code: 1 } : (JSON.parse(answer.toString()) as ApiReply)
      // A refused call would be over quickly and pass for a good figure.
      if (code !== 1) throw new Error(`${what}: ${msg}`)
      return { name: what, value: longest, unit: 'ms', budget: 250 }
    }

    const form = templateOf('联系单')!
    // What the form's own JSON leaves of the limit, less 100 characters for the names and quotes
    // of the added field. With a limit of 10,000 and a form of 3,000, the text gets 6,900.
    const rest = LONGEST_DATA - JSON.stringify(form.object).length - 100
    const data_object = [...form.object, { type: '输入框', title: '说明', value: text(rest) }]
    // The controls share the limit evenly, with 130 characters of each share kept for what
    // surrounds the text: a share of 1,000 leaves 870. Names repeat after ten controls, while
    // `ext_id` stays distinct.
    const controls = Array.from({ length: MOST_CONTROLS }, (_, place) => ({
      name: `控件${place % 10}`,
      type: 'text',
      ext_id: place,
      content: [{ hint: '', is_required: 0, is_print: 0 }],
      value: text(LONGEST_DATA / MOST_CONTROLS - 130),
    }))
    const template = { template_id, name: '最大', image: '/a.png', template_group_id: 0 }
    const application = { template_id, template_name: '最大', approver_user_list: [], label_list: controls }
    const item = { title: text(100), num: '1', unit: '吨', brand: text(50), item_remark: text(100) }

    const figures: Figure[] = []
    // Waits for the figure before the next line starts its call, so two heavy calls never overlap.
    const note = async (figure: Promise<Figure>) => void figures.push(await figure)
    const page = { title: book!.title, project_id: 0, page: 1, pagesize: 10_000 }
    await note(waitDuring('a page of 10,000 records', 'getFormList', page))
    await note(waitDuring('a form', 'saveForm', { form_id: form.id, id: '', data_object }))
    await note(
      waitDuring('the list that holds it', 'getFormList', {
        title: '联系单',
        page: 1,
        pagesize: 15,
      }),
    )
    // `text` begins the same way at any length, so these 250 characters are also the beginning of
    // the long field saved above.
    await note(
      waitDuring('a search for its text', 'searchAllDate', {
        type: 0,
        page: 1,
        pagesize: 20,
        keywords: text(250),
      }),
    )
    await note(
      waitDuring('an album', 'snapshotAdd', {
        title: '最大',
        content: text(20_000),
        imgs: Array.from({ length: MOST_ENTRIES }, (_, place) => `/files/${text(50)}${place}.jpg`).join(),
      }),
    )
    await note(
      waitDuring('an order', 'savePurchaseForm', {
        type: 1,
        plan_time: '2027-01-01',
        item: many(() => item, MOST_ENTRIES),
      }),
    )
    // The template, the application and the export name the same `template_id`, so the application
    // is filled with the controls sent here and the export has it to write out.
    await note(waitDuring('a template', 'createTemplate', { ...template, label_arr: controls }))
    await note(waitDuring('an application', 'examineAdd', application))
    await note(waitDuring('its export', 'downloadExamineList', { template_id, is_export: 1 }))
    return figures
  } finally {
    await service.stop()
  }
}
