/** An article that the service keeps, as HTML. */
export interface SystemArticle {
  /**
   * 1 the user agreement, 2 the privacy policy, 3 what the app is, 11 the rules of invitations, 12 those of withdrawals,
   * 31 who else gets personal data.
   */
  type: number | string
  title?: string
  content: string
}
