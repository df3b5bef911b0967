import { closeNotify, showNotify } from 'vant'
import 'vant/es/notify/style'
import './permissionPrompt.css'
import { storageGet, storageSet } from './storage'
import { messageLayer } from './toast'

/** Why the app needs the right that an operation makes the phone ask for. */
const explanations = {
  image: '为了修改个人头像和创建发布信息等, 我们需要申请您设备的相机和存储权限',
  video: '为了发布信息图片及上传文件等, 我们需要申请您设备的相机和存储权限',
  saveImage: '为了保存邀请海报到手机相册, 我们需要申请您设备的存储权限',
  position: '为了显示水印相机上的地点和天气, 我们需要申请您设备的位置权限',
  phoneCall: '为了联系用户通讯录, 我们需要申请您设备的拨打电话权限',
  recordSound: '为了使用语言消息功能等, 我们需要申请您设备的麦克风权限',
  followPosition: '为了显示水印相机上的地点和天气, 我们需要申请您设备的位置权限',
  scanCode: '为了扫码登录应用PC端，我们需要申请您的设备的相机和存储权限',
}

const READ = 'explainedPermissions'
const READING_TIME = 6000

/**
 * Tells the user why the phone is about to ask for a right, the first time only. Call it right before the
 * request; it doesn't wait, because a phone opens its choosers only straight after a tap.
 */
export function explainBefore(operation: keyof typeof explanations) {
  const message = explanations[operation]
  const read = storageGet<string[]>(READ) || []
  if (read.includes(message)) return
  storageSet(READ, [...read, message])
  showNotify({
    message,
    className: 'permission-prompt',
    duration: READING_TIME,
    zIndex: messageLayer,
  })
}

/** As explainBefore; uncovers the top of the page once the operation is over. */
export async function explainDuring<Result>(
  operation: keyof typeof explanations,
  act: () => Promise<Result>,
): Promise<Result> {
  explainBefore(operation)
  try {
    return await act()
  } finally {
    closeNotify()
  }
}
