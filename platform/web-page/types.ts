import type { ComponentType } from 'react'

/** A web page that fills the view around it. */
export type WebPageType = ComponentType<{
  address: string
  /** What the page is, for screen readers. */
  title: string
  onLoad?(): void
  /** For a page that leads back to the app in the end. May be called twice for one return. */
  onReturn?(): void
}>
