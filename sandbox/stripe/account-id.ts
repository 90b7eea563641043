/**
 * Her account at the simulated Stripe. The server knows it by itself, because `api.stripe_accounts` holds whatever her app
 * has written.
 */
export const accountIdOf = (userId: string): string => `acct_${userId.replace(/^user_/, '')}`
