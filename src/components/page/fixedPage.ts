import type { IconName } from '../icons/iconNames'
import type { NavbarButton } from '../navbar/navbarButton'

/**
 * A page whose content is fixed: it asks no service, and what a user changes on it is gone when he leaves. Taps do what
 * the page says, such as `() => goPage('pages/…')` or `() => showToast('…')`.
 *
 *     <FixedPage title="权限设置" :blocks="[{ rows: [{ name: '无', marked: true }, { name: '完全访问' }] }]" />
 *
 * To change what is shown, keep the description in `reactive` and change it there.
 */
export interface FixedPage {
  title: string
  /** In small letters under the title. */
  subtitle?: string
  /** The icons of the top bar, or one word in their place. */
  buttons?: NavbarButton[]
  action?: FixedAction
  /** Takes the place of going back. */
  back?: () => unknown
  /** The placeholder of a search box, which finds nothing. */
  search?: string
  tabs?: FixedTab[]
  /** Under the tabs, if there are any. */
  blocks?: FixedBlock[]
  /** The main button at the foot. */
  submit?: FixedAction
  /** Pages that take the place of all others. */
  footer?: { text: string; icon: IconName; address: string }[]
}

interface FixedAction {
  text: string
  color?: string
  tap?: () => unknown
}

interface FixedTab {
  label: string
  blocks: FixedBlock[]
}

/** A card: a heading, a text, rows, or boxes side by side, in this order. */
export interface FixedBlock {
  title?: string
  /** At the right of the title. */
  link?: FixedAction
  text?: string
  rows?: FixedRow[]
  tiles?: FixedTile[]
  /** Boxes in a line; four unless it says otherwise. */
  columns?: number
}

interface FixedTile {
  text: string
  icon?: IconName
  picture?: string
  /** Stands in place of a picture. */
  count?: number
  tap?: () => unknown
}

export interface FixedRow {
  name: string
  /** Of the name. */
  color?: string
  picture?: string
  icon?: IconName
  /** In small letters under the name. */
  label?: string
  tag?: { text: string; color: string }
  value?: string
  badge?: number
  tap?: () => unknown
  /** Also shows where a tap does nothing. */
  arrow?: boolean
  buttons?: FixedAction[]
  /** A switch in this position. */
  on?: boolean
  /** The choice that holds, with a mark that stays. */
  marked?: boolean
  /** A tick, which a tap sets and takes away unless it is locked. */
  ticked?: boolean
  locked?: boolean
  /** The placeholder of a box to type into. */
  input?: string
  required?: boolean
  /** Folded away until the row is tapped. */
  rows?: FixedRow[]
}
