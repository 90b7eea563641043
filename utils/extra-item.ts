import type { Cents } from './money'

/** Something that she adds to a client's bill at the checkout. */
export type CheckoutExtraItem = {
  id: string
  kind: 'menu' | 'addOn' | 'custom'
  name: string
  /** The price of one. */
  price: Cents
  quantity: number
}
