import { iconPicture } from '../icons/iconPicture'
import type { NavbarButton } from './navbarButton'

/** The icon that shows and hides the search box of a list. While a word holds it is blue, also when the box is hidden. */
export const searchButton = (word: string): NavbarButton => ({
  name: '搜索',
  src: iconPicture('search', word ? '#155ddd' : undefined),
  url: 'click',
})
