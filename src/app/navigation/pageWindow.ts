/**
 * Window settings of one page. What a page leaves out keeps the app's default. Only `navigationBarTitleText`, `hasOwnTitle`
 * and `enablePullDownRefresh` count here; the others are there for callers.
 */
export interface PageWindow {
  navigationBarTitleText?: string
  /** The page's own bar says something else. */
  hasOwnTitle?: boolean
  navigationStyle?: 'custom' | 'default'
  navigationBarTextStyle?: 'white' | 'black'
  enablePullDownRefresh?: boolean
  softinputMode?: 'adjustResize'
  bounce?: 'none'
  safeAreaInsetBottom?: boolean
  titleNView?: NativeTitleBar
  /** Going back from this page leaves the app. */
  isQuit?: boolean
}

export interface NativeTitleBar {
  backgroundColor: string
  titleAlign: 'center'
  titleSize: string
  backButton: { fontSize: string; fontWeight: 'bold' }
}
