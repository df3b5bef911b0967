import * as titles from '../titles'
import type { FormTitle, TitleRules } from './formTitle'

export type { FormStart, SavedColumns, TitleRules } from './formTitle'

const rules = new Map(
  Object.values<FormTitle>(titles).flatMap(({ title, also = [], form = {} }) =>
    [title, ...also].map((name) => [name, form] as const),
  ),
)

/** What is left of a library's rules on its detail pages, which add "详情" to the title. */
const onDetails = ({ ofCompany, hiddenSources }: TitleRules = {}): TitleRules => ({
  ofCompany,
  hiddenSources,
})

/** A title that isn't described has a plain form; one that continues another after a "-" has the form of that. */
export const titleRules = (title: string): TitleRules =>
  rules.get(title) ?? rules.get(title.split('-')[0]!) ?? onDetails(rules.get(title.replace(/详情$/, '')))
