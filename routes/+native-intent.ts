/** Whoever has opened the sign-in provider's or Stripe's page waits for these already. They are no screens of the app. */
const returns = ['sso-callback', 'stripe-return', 'main/(tabs)/dashboard/setup/setup-payments']

export const redirectSystemPath = ({ path }: { path: string }) =>
  returns.some(end => path.includes(`://${end}`)) ? null : path
