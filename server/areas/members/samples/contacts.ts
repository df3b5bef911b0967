import type { Sample } from '../../../sample/sample'
import { insert } from '../../../core/insert'

const groups = [
  { type: 1, name: '建设与监理', notes: '每周五15:00例会' },
  { type: 1, name: '设计院', notes: '' },
  { type: 2, name: '主材供应', notes: '到货前一天联系' },
  { type: 3, name: '主体结构班组', notes: '' },
]

const contacts = [
  { type: 1, username: '沈国平', company_name: '滨江城建开发有限公司', job: '甲方代表', group: '建设与监理' },
  {
    type: 1,
    username: '方静',
    company_name: '诚达工程监理有限公司',
    job: '总监理工程师',
    group: '建设与监理',
  },
  { type: 2, username: '钱伟明', company_name: '宏盛钢材贸易有限公司', job: '销售经理', group: '主材供应' },
  { type: 2, username: '汤佳', company_name: '永固混凝土有限公司', job: '调度员', group: '主材供应' },
  { type: 3, username: '赵大勇', company_name: '大勇木工班组', job: '班组长', group: '主体结构班组' },
  { type: 4, username: '邵医生', company_name: '滨江社区卫生服务中心', job: '急救联系人' },
  { type: 1, username: '顾明远', company_name: '远见建筑设计院', job: '结构工程师', group: '设计院' },
  { type: 1, username: '龚建', company_name: '滨江区质量安全监督站', job: '监督员' },
  { type: 2, username: '陆小芳', company_name: '顺达五金商行', job: '店长' },
  { type: 3, username: '李铁军', company_name: '铁军钢筋班组', job: '班组长', group: '主体结构班组' },
]

const FIRST_MOBILE = 13_900_000_001

/** Whom the site staff call outside the company. */
export const sampleContacts: Sample = ({ db }) => {
  for (const { id: project_id } of db.all<{ id: number }>('select id from projects')) {
    const groupIds = new Map(
      groups.map((group, sort) => [
        group.name,
        insert(db, 'external_groups', { ...group, project_id, sort }),
      ]),
    )
    contacts.forEach(({ group = '', ...contact }, index) => {
      const mobile = String(FIRST_MOBILE + index)
      const id = insert(db, 'external_contacts', { ...contact, project_id, mobile })
      if (group) db.run('insert into external_group_members values (?, ?)', groupIds.get(group), id)
    })
  }
}
