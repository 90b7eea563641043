import type { CardPaymentsApi } from './types'

/** A browser has neither Stripe's payment sheet nor a card reader. */
export const CardPaymentsProvider: CardPaymentsApi['CardPaymentsProvider'] = ({ children }) => children
