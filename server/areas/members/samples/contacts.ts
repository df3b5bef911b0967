import type { Sample } from '../../../sample/sample'
import { insert } from '../../../sample/insert'

const contacts = [
  { type: 1, username: '沈国平', company_name: '滨江城建开发有限公司', job: '甲方代表' },
  { type: 1, username: '方静', company_name: '诚达工程监理有限公司', job: '总监理工程师' },
  { type: 2, username: '钱伟明', company_name: '宏盛钢材贸易有限公司', job: '销售经理' },
  { type: 2, username: '汤佳', company_name: '永固混凝土有限公司', job: '调度员' },
  { type: 3, username: '赵大勇', company_name: '大勇木工班组', job: '班组长' },
  { type: 4, username: '邵医生', company_name: '滨江社区卫生服务中心', job: '急救联系人' },
]

const FIRST_MOBILE = 13_900_000_001

/** Whom the site staff call outside the company. */
export const sampleContacts: Sample = ({ db }) => {
  for (const { id: project_id } of db.all<{ id: number }>('select id from projects')) {
    contacts.forEach((contact, index) =>
      insert(db, 'external_contacts', { ...contact, project_id, mobile: String(FIRST_MOBILE + index) }),
    )
  }
}
