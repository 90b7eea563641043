import type { Cents } from './money'

export type CheckoutExtraItem = {
  id: string
  kind: 'menu' | 'addOn' | 'custom'
  name: string
  /** The price of one. */
  price: Cents
  quantity: number
}
