import type { ComponentType } from 'react'

export type StripePagesApi = {
  /** A page of Stripe within a screen, which it fills. `onReturn` may come twice for one return to the app. */
  EmbeddedPage: ComponentType<{ address: string; onLoad(): void; onReturn(): void }>
  /**
   * Opens a page of Stripe over the app, until it leads to `returnAddress` or she closes it. Call it at the press
   * itself: it asks for the page's address and opens nothing when there is none.
   */
  openPage(
    findAddress: () => Promise<string | null>,
    returnAddress: string,
  ): Promise<'returned' | 'cancelled' | 'closed'>
}
