import type { ApplicationName } from '../../../../src/service/applications'
import type { Template } from './template'

export type { Template }

/** All form titles, in the order of their ids; none before they are loaded. */
export const templates: Template[] = []
const byTitle = new Map<string, Template>()
const byId = new Map<number, Template>()

export const templateOf = (title: string): Template | undefined => byTitle.get(title)
export const templateById = (id: number): Template | undefined => byId.get(id)

/** The applications whose records come from no form. */
type Formless = '工程概况' | '结算资料' | '项目余料' | '询价比价' | '随手拍'
type Titles = { [Title in Exclude<ApplicationName, Formless>]: Template & { title: Title } }

let loading: Promise<void> | undefined

/** They stand on the forms themselves, so they come once those are there. */
export const loadTemplates = () => (loading ??= load())

async function load(): Promise<void> {
  const titles: Titles = await import('../../titles')
  templates.push(...Object.values<Template>(titles).sort((a, b) => a.id - b.id))
  for (const template of templates) {
    byTitle.set(template.title, template)
    byId.set(template.id, template)
  }
}
