import { iconPicture } from '@/components/icons/iconPicture'
import { inProject, type NavbarButton } from '@/components/navbar/navbarButton'
import { applicationCalled } from '@/service/applications'

export interface Application {
  /** The rights on the company side count for it. */
  ofCompany?: boolean
  title: string
  /** What its settings show first, where that isn't its own picture; with an empty one, they are those of that application. */
  picture?: string
}

/** The icons in the top bar of an application's list: its settings, and a new record. */
export function bookButtons(
  { title, picture = applicationCalled(title)?.picture, ofCompany }: Application,
  { add = `/pages/form/index?title=${title}`, hide = true } = {},
): [settings: NavbarButton, add: NavbarButton] {
  const application = { id: applicationCalled(title)?.id, name: title, type: 1, status: 1, icon: picture }
  const key = picture ? `?key=${encodeURIComponent(JSON.stringify(application))}` : ''
  const authType = ofCompany ? 'c_auth' : undefined
  return [
    {
      name: '设置',
      src: iconPicture('setting'),
      url: `/pages/manage/application/set_application/index${key}`,
      authType,
      hide,
    },
    {
      name: '添加',
      src: iconPicture('plus'),
      url: ofCompany ? add : inProject(add),
      authVal: 'add',
      authType,
      hide,
    },
  ]
}
