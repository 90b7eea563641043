import type { ComponentType } from 'react'

/** A web page that fills the view around it. */
export type WebPageType = ComponentType<{
  address: string
  /** What the page is, for screen readers. */
  title: string
  /** Only to look at: it can't be scrolled or pressed, and the Tab key passes it by. */
  isStill?: boolean
  onLoad?(): void
  /** For a page that leads back to the app in the end. May be called twice for one return. */
  onReturn?(): void
}>
