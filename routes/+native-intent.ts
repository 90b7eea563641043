/**
 * Whoever has opened the sign-in provider's page, Stripe's or a payment app waits for these already. They are no screens
 * of the app.
 */
const returns = [
  'sso-callback',
  'stripe-return',
  'payment-return',
  'main/(tabs)/dashboard/setup/setup-payments',
]

export const redirectSystemPath = ({ path }: { path: string }) =>
  returns.some(end => path.toLowerCase().includes(`://${end}`)) ? null : path
