import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Family } from '../../core/family'
import { DOWNLOAD_PATH } from '../personal/download'

interface Article {
  type: number
  title: string
  content: string
}

const articles: Article[] = [
  article(1, '用户服务协议', 'userAgreement'),
  article(2, '隐私政策', 'privacyPolicy'),
  article(3, '软件介绍', 'introduction'),
  article(11, '邀请奖励规则', 'inviteRules'),
  article(12, '提现及到账规则', 'withdrawalRules'),
  article(31, '第三方信息共享清单', 'thirdParties'),
]

export const systemFamily: Family = {
  openOperations: {
    getSysBaseInfo: ({ service: { settings } }) => ({
      sys_list: [
        { name: 'service_phone', value: settings.servicePhone },
        { name: 'service_code', value: settings.serviceCode },
        { name: 'copyright', value: '© 2026 栎川工程助手' },
        { name: 'version_update', value: DOWNLOAD_PATH },
        { name: 'download_images', value: '/static/app/download.svg' },
      ],
      sys_article: articles,
    }),
  },
}

/**
 * Being a function declaration it is hoisted, so the list above can call it while the module is
 * still loading.
 */
function article(type: number, title: string, file: string): Article {
  return { type, title, content: readFileSync(join(import.meta.dirname, `articles/${file}.html`), 'utf8') }
}
