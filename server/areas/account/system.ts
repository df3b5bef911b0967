import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Family } from '../../core/family'

interface Article {
  type: number
  title: string
  content: string
}

const articles: Article[] = [
  article(1, '用户服务协议', 'userAgreement'),
  article(2, '隐私政策', 'privacyPolicy'),
]

export const systemFamily: Family = {
  openOperations: {
    getSysBaseInfo: ({ service: { settings } }) => ({
      sys_list: [
        { name: 'service_phone', value: settings.servicePhone },
        { name: 'service_code', value: settings.serviceCode },
      ],
      sys_article: articles,
    }),
  },
}

function article(type: number, title: string, file: string): Article {
  return { type, title, content: readFileSync(join(import.meta.dirname, `articles/${file}.html`), 'utf8') }
}
