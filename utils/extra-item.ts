import type { Cents } from './money'

/** What she adds to a client's bill at the checkout. */
export type CheckoutExtraItem = {
  id: string
  kind: 'menu' | 'addOn' | 'custom'
  name: string
  /** Of one. */
  price: Cents
  quantity: number
}
