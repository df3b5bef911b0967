import type { TitleRules } from '../forms/formTitle'

/** What all project departments share. Photos of a building site have no place in it. */
export const library = { ofCompany: true, hiddenSources: ['snapshot', 'watermark'] } satisfies TitleRules
