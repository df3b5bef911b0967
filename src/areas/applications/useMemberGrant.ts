import { workspaceIds } from '@/app/session/workspace'
import { $api } from '@/service/api'
import type { Id } from '@/service/reply'
import { useSave } from '@/service/useSave'
import type { Removal } from './ChoicePage.vue'

interface Grant {
  menu_id?: Id
  /** The member's user id. */
  user_ids?: Id
}

/** One member's rights on one application, for the pages that set them by themselves, beginning with what he `held`. */
export function useMemberGrant(
  { menu_id = '', user_ids = '' }: Grant,
  held: string | undefined,
  removed = '操作成功',
) {
  const grant = { ...workspaceIds(), menu_id, user_ids }
  let before = held
  const { save, leave, isSaving } = useSave({
    says: '设置成功',
    outdated: ({ present }) => (before = present),
  })
  const removing = useSave({ says: removed })

  return {
    isSaving,
    setLevel: (build_auth: 1 | 2 | 3, is_build: Id) =>
      save($api.setPermissions, { ...grant, is_build, build_auth, before }, () => void leave(800)),
    setCodes: (codes: number[], is_build: Id = 0) => {
      const auth = codes.join()
      const change = { ...grant, is_build, auth, type: 'edit' as const, before }
      return save($api.setPermissions, change, () => (before = auth))
    },
    leave,
    removal: (texts: Omit<Removal, 'act'>): Removal => ({
      ...texts,
      act: () =>
        removing.save(
          $api.delMemberUse,
          { ...workspaceIds(), menu_id, user_id: user_ids },
          () => void removing.leave(800),
        ),
    }),
  }
}

/** The codes on an application of the company, each by itself. */
export const codeChoices = ['查看', '引用', '增加', '修改', '删除'].map((label, value) => ({ label, value }))
