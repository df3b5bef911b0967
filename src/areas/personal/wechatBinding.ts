/*
 * Ties a WeChat account to the user or unties it, and reads the user again afterwards so that the
 * session follows. Binding ends without a message when there is no code or no reply; releasing
 * runs as the action of a confirmation dialog and answers with a boolean.
 */
import { refreshUser } from '@/app/session/session'
import { confirmed } from '@/components/dialogs/confirmed'
import { showToast, underVeil } from '@/platform/toast'
import { authoriseWechat, hasWechat } from '@/platform/wechat'
import { $api } from '@/service/api'
import { succeeded } from '@/service/reply'

/** Binds the user's WeChat account, which takes the phone's WeChat app. */
export async function bindWechat(): Promise<void> {
  if (!(await hasWechat())) return showToast('请安装微信并登录后使用')
  const code = await authoriseWechat()
  if (!code) return
  const reply = await underVeil($api.bindweChat({ code, type: 1 }))
  if (!reply) return
  showToast(reply.msg)
  if (succeeded(reply)) await refreshUser()
}

/** The service says no with 0 alone. */
async function release(): Promise<boolean> {
  const reply = await $api.unbindWxChat()
  if (!reply) return false
  showToast(reply.msg)
  // Number() makes the text '0' count like 0; any other code goes on to the refresh.
  if (Number(reply.code) === 0) return false
  await refreshUser()
  return true
}

export const releaseWechat = () =>
  confirmed({
    title: '确认解绑',
    lines: [{ text: '解除绑定后，将无法继续使用此账号登录。' }, { text: '你确定现在要解除绑定吗？' }],
    confirmText: '确认解绑',
    isGrave: true,
    act: release,
  })
