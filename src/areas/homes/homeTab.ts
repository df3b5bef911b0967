import type { Component } from 'vue'
import type { IconName } from '@/components/icons/iconNames'

/** One entry of a home's tab bar. */
export interface HomeTab {
  text: string
  icon: IconName
  /** What the tab shows; the tabs stay alive side by side. */
  content?: Component
  props?: Record<string, unknown>
  /** Loads by itself, once: the home never refreshes it. */
  isOwnLoader?: boolean
  /** Opens a page in place of showing something; the chosen tab stays. */
  open?: () => void
}

/**
 * What a home can ask of the component in a tab. The component asks its home for the drawer with the event
 * `popupshowFn`, and tells with `noMore` that its long list has ended.
 */
export interface HomeTabContent {
  /** Loads the data again, for the company and project department that are current now. */
  dataInit?: () => unknown
  /** Loads the next page of a long list. */
  getMessageList?: () => unknown
}
