import type { ComponentType } from 'react'

export type StripePagesApi = {
  /** A Stripe page that fills the screen around it. `onReturn` may be called twice for one return to the app. */
  EmbeddedPage: ComponentType<{ address: string; onLoad(): void; onReturn(): void }>
  /**
   * Opens a Stripe page over the app, until it leads to `returnAddress` or she closes it. Call this right when she
   * presses, not after fetching the address: `findAddress` does that, and if it finds none, no page opens.
   */
  openPage(
    findAddress: () => Promise<string | null>,
    returnAddress: string,
  ): Promise<'returned' | 'cancelled' | 'closed'>
}
