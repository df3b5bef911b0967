import { iconPicture } from '../icons/iconPicture'
import type { NavbarButton } from './navbarButton'

/** The icons in the top bar of a form: it is sent, or what it edits is deleted, which `rightClick` reports as "delete". */
export const formButtons = (mayDelete = false): NavbarButton[] => [
  ...(mayDelete ? [{ name: '删除', src: iconPicture('delete'), url: 'click', type: 'delete' }] : []),
  { name: '提交', src: iconPicture('tick', '#155ddd'), url: 'click' },
]

/** The icon that confirms what was chosen or set on a page, for the page that asked. */
export const confirmButtons: NavbarButton[] = [
  { name: '确定', src: iconPicture('tick', '#155ddd'), url: 'click' },
]
