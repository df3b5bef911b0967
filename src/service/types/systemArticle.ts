/** An article that the service keeps, as HTML. */
export interface SystemArticle {
  /** 1 the user agreement, 2 the privacy policy. */
  type: number | string
  title?: string
  content: string
}
