import { forgetSession, store } from '@/app/session/store'
import { rememberUser } from '@/app/session/whoAsks'
import { appSettings } from '@/appSettings'
import { open, topPage } from '@/platform/pageStack'
import { storageSet } from '@/platform/storage'
import { showToast } from '@/platform/toast'
import { permissionRefreshPaths } from './permissionRefreshPaths'
import { permissionStore, type Permissions } from './permissionStore'
import { isForbidden, succeeded, type ApiReply, type Reply } from './reply'

export type Params = Record<string, unknown>
export const TIME_OUT = 60_000
const UNREACHED = '网络请求错误！'
const LOGIN_PAGE = 'pages/login/login'
let lost = 0
/** How many calls the service hasn't answered since the start of the app. */
export const lostAnswers = () => lost

export function httpSetup() {
  storageSet('httpUrl', appSettings.serviceUrl)
}

/**
 * Sends a request and always fulfils: with the service's answer, or with false when there was none to read. What a former
 * user has asked for is none of the present one's: it counts as lost, and nobody is told.
 */
export async function request<Data>(
  method: string,
  path: string,
  params: Params = {},
  sendsToken = false,
): Promise<Reply<Data>> {
  const token = store.vuex_token
  const isHisStill = rememberUser()
  const setPermissions = permissionStore.expectPermissions()
  const values = formEncode(sendsToken ? { ...params, token } : params)
  try {
    const response = await fetch(addressOf(path, method === 'GET' ? values : new URLSearchParams()), {
      method,
      body: method === 'GET' ? undefined : values,
      signal: AbortSignal.timeout(TIME_OUT),
    })
    const body = readBody(await response.text()) as ApiReply<Data>
    if (!isHisStill()) return false
    const isAside = method === 'GET' && Boolean(params.noCheckPermission)
    if (!isAside) refreshPermissions(path, body, setPermissions)
    // The page does without what it asked for beside its own matter.
    const isMissed = isAside && isForbidden(body)
    // Some Wi-Fi answers everything with its own page until one has signed in there.
    const isForeign = typeof body === 'string'
    return (response.ok && !isForeign) || isMissed ? body : judgeFailure(token, body)
  } catch {
    return isHisStill() && judgeFailure(token)
  }
}

/** With the session in it, so it is for one request and is shown, logged and kept nowhere. */
function addressOf(path: string, query: URLSearchParams): string {
  query.set('token', store.vuex_token)
  query.set('source', 'app')
  // Form templates name paths that bring a query of their own.
  const start = path.includes('?') ? '&' : '?'
  return `${appSettings.serviceUrl.replace(/\/+$/, '')}/${path.replace(/^\/+/, '')}${start}${query}`
}

/** Fetches a file that an operation makes. Fails with what the service says when there is none. */
export async function requestFile(path: string, params: Params, name: string): Promise<File> {
  const token = store.vuex_token
  const address = addressOf(path, formEncode(params))
  const response = await fetch(address, { signal: AbortSignal.timeout(TIME_OUT) }).catch(() => undefined)
  const content = await response?.blob().catch(() => undefined)
  const isFile = response?.ok && !content?.type.startsWith('application/json')
  if (isFile && content) return new File([content], name, { type: content.type })
  const reply = judgeFailure(token, content && (readBody(await content.text()) as ApiReply))
  throw new Error(reply ? reply.msg : UNREACHED)
}

/** Structures and lists travel as JSON text; an absent value isn't sent. */
function formEncode(params: Params): URLSearchParams {
  const values = new URLSearchParams()
  for (const [key, value] of Object.entries(params)) {
    if (value === undefined || value === null) continue
    values.set(key, typeof value === 'object' ? JSON.stringify(value) : String(value))
  }
  return values
}

export function readBody(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

function refreshPermissions(path: string, reply: ApiReply, set: (permissions: Permissions) => void) {
  if (!permissionRefreshPaths.includes(path)) return
  if (!succeeded(reply) && !isForbidden(reply)) return
  // Whoever may not even look has no rights left.
  const rights = reply.data as { auth?: string; project_auth?: string } | undefined
  set({
    c_auth: String(rights?.auth ?? ''),
    p_auth: String(rights?.project_auth ?? ''),
  })
}

function judgeFailure<Data>(token: string, body?: ApiReply<Data>): Reply<Data> {
  switch (Number(body?.code ?? NaN)) {
    case 1:
    case 0:
      return body!
    case 401:
      // An answer can be so late that the user has signed in again.
      if (token === store.vuex_token) endSession()
      return body!
    case 403:
      showToast(body!.msg)
      return body!
    default:
      lost++
      showToast(UNREACHED)
      return false
  }
}

function endSession() {
  forgetSession()
  if (topPage.value?.route !== LOGIN_PAGE) open(LOGIN_PAGE)
}
