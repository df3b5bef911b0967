import { readdirSync } from 'node:fs'
import type { Template } from './template'

export type { Template }

/** All form titles, in the order of their ids; none before they are loaded. */
export const templates: Template[] = []
const byTitle = new Map<string, Template>()
const byId = new Map<number, Template>()

export const templateOf = (title: string): Template | undefined => byTitle.get(title)
export const templateById = (id: number): Template | undefined => byId.get(id)

const areas = new URL('../../', import.meta.url)
let loading: Promise<void> | undefined

/** Every file in the folder "titles" of an area describes a form title, or a few that belong together, by its exports. */
export const loadTemplates = () => (loading ??= load())

async function load(): Promise<void> {
  const files = readdirSync(areas, { recursive: true, encoding: 'utf8' }).filter((file) =>
    /^\w+\/titles\/\w+\.ts$/.test(file.replaceAll('\\', '/')),
  )
  const modules = await Promise.all(
    files.map((file) => import(new URL(file, areas).href) as Promise<Record<string, Template>>),
  )
  templates.push(...modules.flatMap((module) => Object.values(module)).sort((a, b) => a.id - b.id))
  for (const template of templates) {
    byTitle.set(template.title, template)
    byId.set(template.id, template)
  }
}
