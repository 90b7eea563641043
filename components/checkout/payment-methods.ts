import type { FeatherName } from '../ui/buttons/button'

export type PaymentMethod = 'card' | 'payment_link' | 'tap_to_pay'

export const paymentMethods: Record<PaymentMethod, { title: string; subtitle: string; icon: FeatherName }> = {
  card: { title: 'Card', subtitle: 'Enter card details manually', icon: 'credit-card' },
  payment_link: { title: 'Payment Link', subtitle: 'Send a payment link to client', icon: 'link' },
  tap_to_pay: { title: 'Tap to Pay', subtitle: 'Accept contactless payments', icon: 'wifi' },
}

/** What she can choose at the checkout. Tap to Pay only opens from the payment settings. */
export const choices = ['card', 'payment_link'] as const

export const toPaymentMethod = (value: unknown): PaymentMethod =>
  typeof value === 'string' && Object.hasOwn(paymentMethods, value) ? (value as PaymentMethod) : 'card'
