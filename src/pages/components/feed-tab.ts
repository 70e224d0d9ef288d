/** A sub-tab of the explore or the community tab. */
export interface FeedTab {
  /** The slot that it fills */
  key: string
  label: string
  /** What other pages leave under `pageChange` to have it open */
  pageChange: string[]
  /** For the guide of the first visit */
  tips: string
  /** A visitor gets the login instead. */
  forUsers?: boolean
  scanOnly?: boolean
  /** As high as the page, whose parts scroll by themselves */
  fixed?: boolean
}
