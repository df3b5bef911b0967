/*
 * Turns a WeChat authorisation into a session and moves the user on by the code of the reply: 1
 * resumes work, 10004 relaunches after a second, 10003 opens the registration. In these three
 * cases beginSession finishes before the user is moved or hasCompany is asked. Code 0 only shows
 * the service's message, and a code that isn't listed does nothing.
 */
import { goPage } from '@/app/navigation/goPage'
import { hasCompany, relaunchLater, resumeWork } from '@/app/session/enterWorkspace'
import { beginSession } from '@/app/session/session'
import { emitAppEvent } from '@/platform/events'
import { useLeave } from '@/platform/pageHooks'
import { showToast, underVeil } from '@/platform/toast'
import { authoriseWechat, hasWechat } from '@/platform/wechat'
import { $api } from '@/service/api'

const FIRST_SIGN_IN = 10003
const PLACE_UNKNOWN = 10004

/** Signs in with WeChat, once `hasConsented` says that the user agrees. */
export function useWechatSignIn(hasConsented: () => boolean) {
  const leave = useLeave()

  return async function signInWithWechat() {
    if (!(await hasWechat())) return showToast('请安装微信并登录后使用')
    if (!hasConsented()) return
    const code = await authoriseWechat()
    if (!code) return
    const reply = await underVeil($api.appWxLogin({ code }))
    if (!reply) return
    // The cases compare strictly, so a code that comes as text, such as '1', must become a number
    // first.
    switch (Number(reply.code)) {
      case 0:
        return showToast(reply.msg)
      case 1: {
        showToast('登录成功')
        const isSameUser = await beginSession(reply.data)
        if (hasCompany()) emitAppEvent('send-socket-message')
        return resumeWork(isSameUser)
      }
      case PLACE_UNKNOWN:
        showToast(reply.msg)
        await beginSession(reply.data)
        return relaunchLater(1000, hasCompany() ? 'pages/bloc/index' : 'pages/index/origin')
      case FIRST_SIGN_IN:
        showToast('请完善信息')
        await beginSession(reply.data)
        leave(1000, () => goPage('pages/login/register/register', { type: 'wx' }))
    }
  }
}
