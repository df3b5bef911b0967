import type { CompanyFields } from '@/service/types/company'
import type { RecordField } from './RecordMaintenance.vue'

/** The registration data of a company, in the order in which its pages show it. */
export const registrationRows: RecordField<keyof CompanyFields>[] = [
  { label: '税号', key: 'tax_no' },
  { label: '注册地址', key: 'registered_address' },
  { label: '联系电话', key: 'mobile' },
  { label: '开户银行', key: 'bank_branch_name' },
  { label: '银行账户', key: 'bank_card_no' },
]
