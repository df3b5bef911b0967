import type { FieldRule } from 'vant'

export const required = (message: string): FieldRule => ({ required: true, message })

/** A mobile number of the mainland: eleven digits. */
export const mobileRules: FieldRule[] = [
  required('请输入手机号码'),
  { pattern: /^1[3-9]\d{9}$/, message: '请输入正确的手机号' },
]
