import type { Family } from '../core/family'
import { accountFamily } from './account'
import { emailFamily } from './email'
import { pcSignInFamily } from './pcSignIn'
import { positionFamily } from './position'
import { presenceFamily } from './presence'
import { signInFamily } from './signIn'
import { systemFamily } from './system'
import { verificationFamily } from './verification'
import { wechatFamily } from './wechat'

/** Every family of paths; a new one takes its place here and nowhere else. */
export const families: Family[] = [
  systemFamily,
  verificationFamily,
  signInFamily,
  wechatFamily,
  accountFamily,
  emailFamily,
  positionFamily,
  pcSignInFamily,
  presenceFamily,
]
