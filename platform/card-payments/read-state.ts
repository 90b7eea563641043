import { isRecord } from '@/utils/records'
import type { PaymentState } from './types'

/** Some payments take days to arrive. They count as paid as soon as the client has agreed. */
const paidStates: unknown[] = ['succeeded', 'processing', 'requires_capture']

/** Asks Stripe what became of a payment. `secret` is that of the payment, `key` the app's publishable key. */
export async function readState(secret: string, key: string): Promise<PaymentState> {
  const [id] = secret.split('_secret_')
  const address = `https://api.stripe.com/v1/payment_intents/${id}?client_secret=${encodeURIComponent(secret)}`
  const response = await fetch(address, { headers: { Authorization: `Bearer ${key}` } })
  if (response.status === 404) return 'void'
  const intent: unknown = await response.json()
  if (!response.ok || !isRecord(intent)) throw new Error(`Stripe answered with status ${response.status}.`)
  if (paidStates.includes(intent.status)) return 'paid'
  return intent.status === 'canceled' ? 'void' : 'open'
}
