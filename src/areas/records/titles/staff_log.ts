/*
 * Names the staff log's form and the page that follows it.
 */
import type { FormTitle } from '../../forms/formTitle'

export const book: FormTitle = { title: '全员日志', form: { next: 'pages/project/myLog/details' } }
