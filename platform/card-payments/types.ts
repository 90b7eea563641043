import type { ComponentType, PropsWithChildren } from 'react'

export type PaymentSheetRequest = {
  /** From the server. The last two are secrets that go nowhere else. */
  customer: string
  ephemeralKey: string
  paymentIntent: string
  /** What the sheet calls the shop. */
  merchantName: string
  payerName: string
  /** Where another app or page leads back to. */
  returnUrl: string
  allowsDelayedPayment: boolean
  /** In this order; without it Stripe chooses. */
  paymentMethodOrder?: string[]
  appearance: PaymentSheetAppearance
}

/** Colours are opaque, "#" and six digits. */
export type PaymentSheetAppearance = {
  colors: Record<
    | 'primary'
    | 'background'
    | 'componentBackground'
    | 'componentBorder'
    | 'primaryText'
    | 'secondaryText'
    | 'placeholderText',
    string
  >
  shapes: { borderRadius: number; borderWidth: number }
  primaryButton: {
    colors: { background: string; text: string; border: string }
    shapes: { borderRadius: number; borderWidth: number }
  }
}

export type PaymentSheetEnding =
  | { status: 'paid' | 'cancelled' }
  /** It may have been paid all the same: ask `isPaid`. */
  | { status: 'failed'; code: string; message: string }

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
  paymentSheet: {
    /** Opens Stripe's sheet, where the client or she herself enters a card. Fails when it can't be opened at all. */
    present(request: PaymentSheetRequest): Promise<PaymentSheetEnding>
    /** How a payment stands at Stripe. */
    isPaid(paymentIntent: string): Promise<boolean>
  }
}
