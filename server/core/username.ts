import { isLonger } from './lengths'
import type { Params } from './params'
import { refuse } from './reply'

const LONGEST = 20

/** What people call somebody, beside whatever he does. */
export function usernameOf(params: Params<'username'>, missing = '请输入姓名'): string {
  const username = params.required('username', missing)
  return isLonger(username, LONGEST) ? refuse(`姓名不能超过${LONGEST}个字`) : username
}
