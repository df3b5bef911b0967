/*
 * Signs in over HTTP without opening a page, and turns the answers into a Playwright storage
 * state. signedInStorage builds on signInUser and looks up the user's recorded company and project
 * ids in the user's own lists to fill the stored place.
 */
import type { SessionUser } from '../src/service/types/session'
import type { ApiReply } from '../src/service/reply'

/** Signs in with the service alone, as the app does. */
export async function signInUser(url: string, mobile: string, password: string): Promise<SessionUser> {
  // The code in the reply decides, not the HTTP status: other than 1, its msg becomes the error.
  const ask = async <Data>(path: string, values: Record<string, string> = {}) => {
    const response = await fetch(`${url}/api/${path}`, { method: 'POST', body: new URLSearchParams(values) })
    const { code, msg, data } = (await response.json()) as ApiReply<Data>
    if (code !== 1) throw new Error(`${mobile} can't sign in: ${msg}`)
    return data
  }
  const { userinfo } = await ask<{ userinfo: SessionUser }>('user/passwordlogin', {
    mobile,
    password,
    event: 'mobilelogin',
    source: '1',
  })
  const profile = await ask<SessionUser>(`personal/getUserinfo?token=${userinfo.token}`)
  // Where both answers have a field, the profile's wins.
  return { ...userinfo, ...profile }
}

/** Signs in and gives the browser storage that the app would have after it. */
export async function signedInStorage(url: string, mobile: string, password: string) {
  const user = await signInUser(url, mobile, password)
  const company = user.company_list?.find((entry) => entry.company_id === user.record_cid)
  const project = user.project_list?.find((entry) => entry.project_id === user.record_pid)
  // A recorded id that isn't in the lists is not stored; a missing project becomes 0.
  const place = { company_id: company?.company_id ?? '', project_id: project?.project_id ?? 0 }
  const stored = {
    vuex_store: { vuex_token: user.token, vuex_info: user, ...place },
    ...place,
    company_name: company?.name ?? '',
    company_logo: company?.logo ?? '',
    cur_project_name: project?.project_name ?? '',
    cur_project_logo: project?.logo ?? '',
  }
  // Strings are JSON-encoded as well, so a name is stored with quotation marks around it.
  const localStorage = Object.entries(stored).map(([name, value]) => ({ name, value: JSON.stringify(value) }))
  return { cookies: [], origins: [{ origin: new URL(url).origin, localStorage }] }
}
