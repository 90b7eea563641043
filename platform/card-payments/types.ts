import type { ComponentType, PropsWithChildren } from 'react'

export type CardPaymentsApi = {
  /** The payment sheet and the phone as a card reader, for everything inside. */
  CardPaymentsProvider: ComponentType<
    PropsWithChildren<{
      publishableKey: string
      /** A fresh secret with which the reader connects. */
      fetchTokenProvider(): Promise<string>
      onReaderFailure(error: unknown): void
    }>
  >
}
