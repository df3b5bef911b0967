import type { ApplicationName } from '../../../../src/service/applications'
import { byFixedId } from '../../../core/ids'
import type { Template } from './template'

export type { Template }

/** All form titles, in the order of their ids; none before the service has handed them over. */
export let templates: Template[] = []
let byTitle = new Map<string, Template>()
let byId = new Map<number, Template>()

/** The titles that are known here, beside those that callers send. */
export type FormName = keyof typeof import('../../titles')

export function templateOf(title: FormName): Template
export function templateOf(title: string): Template | undefined
export function templateOf(title: string) {
  return byTitle.get(title)
}

export const templateById = (id: number): Template | undefined => byId.get(id)

/** The applications whose records come from no form. */
type Formless = '工程概况' | '结算资料' | '项目余料' | '询价比价' | '随手拍'
type Titles = { [Title in Exclude<ApplicationName, Formless>]: Template & { title: Title } }

/** Takes all that `areas/titles.ts` names. It stands on the forms itself, so these can't import it. */
export function setTemplates(titles: Titles): void {
  templates = Object.values<Template>(titles).sort((a, b) => a.id - b.id)
  byTitle = new Map(templates.map((template) => [template.title, template]))
  byId = byFixedId(templates)
}
