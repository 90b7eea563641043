import type { ComponentType, PropsWithChildren } from 'react'

export type PaymentSheetRequest = {
  /** From the server. The last two are secrets and go nowhere else. */
  customer: string
  ephemeralKey: string
  paymentIntent: string
  /** What the sheet calls her business. */
  merchantName: string
  payerName: string
  /** The address that leads back from another app or page. */
  returnUrl: string
  allowsDelayedPayment: boolean
  /** Shown in this order; without it, Stripe chooses. */
  paymentMethodOrder?: string[]
  appearance: PaymentSheetAppearance
}

/** Written as "#" and six digits, so never translucent. */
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
  /** The client may have paid all the same: check with `look`. */
  | { status: 'failed'; code: string; message: string }

/** `open`: not paid yet. `void`: can never be paid, or Stripe doesn't know it. */
export type PaymentState = 'open' | 'paid' | 'void'

export type CardPaymentsApi = {
  /** Provides everything inside with the payment sheet, and with the phone as a card reader. */
  CardPaymentsProvider: ComponentType<
    PropsWithChildren<{
      publishableKey: string
      /** Gets a fresh secret with which the reader connects. */
      fetchTokenProvider(): Promise<string>
    }>
  >
  paymentSheet: {
    /** Opens Stripe's sheet, where the client or she herself enters a card. Fails when it can't be opened at all. */
    present(request: PaymentSheetRequest): Promise<PaymentSheetEnding>
    /** Asks Stripe what became of a payment, also of one that was taken with the card reader. */
    look(paymentIntent: string): Promise<PaymentState>
  }
}
