type IdentityFields = { stripe_identity?: boolean | null; stripe_identity_status?: string | null }

/** Where her latest identity check stands; null if there has been none. */
export const identityStatusOf = (user: IdentityFields): string | null =>
  user.stripe_identity_status?.trim() || null

/**
 * Whether this user's identity is verified. Old accounts without a status count as verified unless their flag says
 * no.
 */
export function resolveStripeIdentityStatus(user: IdentityFields | null): boolean {
  if (!user) return false
  const status = identityStatusOf(user)
  return status ? status === 'verified' : user.stripe_identity !== false
}
