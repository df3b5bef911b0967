import { iconPicture } from '@/components/icons/iconPicture'
import type { NavbarButton } from '@/components/navbar/navbarButton'

interface Application {
  title: string
  /** From /static/image/workbench/. */
  picture: string
}

/** The icons in the top bar of an application's list: its settings, and a new record. */
export function bookButtons(
  { title, picture }: Application,
  { add = `/pages/form/index?title=${title}`, hide = true } = {},
): [settings: NavbarButton, add: NavbarButton] {
  const application = { name: title, type: 1, status: 1, icon: `/static/image/workbench/${picture}` }
  const key = encodeURIComponent(JSON.stringify(application))
  return [
    {
      name: '设置',
      src: iconPicture('setting'),
      url: `/pages/manage/application/set_application/index?key=${key}`,
      hide,
    },
    { name: '添加', src: iconPicture('plus'), url: add, hide },
  ]
}
