/*
 * Reads the required mobile parameter and refuses all but eleven digits beginning with 13 to 19.
 */
import type { Params } from './params'
import { refuse } from './reply'

/** A mainland mobile number. */
export function mobileOf(params: Params<'mobile'>): string {
  const mobile = params.required('mobile', '请输入手机号码')
  return /^1[3-9]\d{9}$/.test(mobile) ? mobile : refuse('请输入正确的手机号')
}
