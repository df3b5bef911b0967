/*
 * Turns a WeChat authorisation code into an account by two requests in a row: the code is
 * exchanged for an access token and an openid, and these two then fetch the nickname and picture.
 * Missing settings, a failed request and a code that gives no token each end in `refuse`.
 */
import { refuse } from './core/reply'
import type { Settings } from './settings'

export interface WechatAccount {
  wx_id: string
  nickname: string
  headimgurl: string
}

/**
 * One shape for both answers. Every field is optional because WeChat reports an error in a body
 * that has none of them.
 */
interface Answer {
  openid?: string
  unionid?: string
  access_token?: string
  nickname?: string
  headimgurl?: string
}

const ADDRESS = 'https://api.weixin.qq.com/sns/'
const TIME_LIMIT = 10_000

/** Asks WeChat whose authorisation code this is. */
export async function wechatAccount(settings: Settings, code: string): Promise<WechatAccount> {
  const { wechatAppId: appid, wechatSecret: secret } = settings
  if (!appid || !secret) refuse('微信登录未配置，请使用手机号登录')
  const access = await ask('oauth2/access_token', { appid, secret, code, grant_type: 'authorization_code' })
  const { openid, access_token } = access
  if (!openid || !access_token) refuse('微信授权已失效，请重试')
  const person = await ask('userinfo', { access_token, openid })
  // `unionid` is the same across the linked apps of one owner, `openid` belongs to this app alone,
  // so it is the second choice.
  return {
    wx_id: access.unionid ?? openid,
    nickname: person.nickname ?? '',
    headimgurl: person.headimgurl ?? '',
  }
}

async function ask(path: string, values: Record<string, string>): Promise<Answer> {
  try {
    const response = await fetch(`${ADDRESS}${path}?${new URLSearchParams(values)}`, {
      signal: AbortSignal.timeout(TIME_LIMIT),
    })
    return (await response.json()) as Answer
  } catch {
    refuse('无法连接微信，请稍后再试')
  }
}
