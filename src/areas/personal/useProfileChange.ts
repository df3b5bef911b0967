import { updateUser } from '@/app/session/session'
import { $api } from '@/service/api'
import { useSave } from '@/service/useSave'

interface Changes {
  1: { avatar: string }
  2: { username: string }
  3: { province: string; city: string }
}

/** Changes one thing about the user: 1 the picture, 2 the name, 3 the region. It then shows everywhere at once. */
export function useProfileChange() {
  const { save, leave, isSaving } = useSave({ says: '更改成功' })

  const change = <Type extends keyof Changes>(type: Type, fields: Changes[Type]) =>
    save($api.changeUserInfo, { type, ...fields }, () => updateUser(fields))

  return { change, leave, isSaving }
}
