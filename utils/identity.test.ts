/*
 * Checks how the stored status and the older flag combine into one answer.
 */
import { expect, test } from 'vitest'
import { resolveStripeIdentityStatus } from './identity'

// A status decides whenever any text is left after trimming; the blank one counts as missing, so
// there the flag decides.
test.each([
  ['no row', null, false],
  ['an old account without flag and status', { stripe_identity: null, stripe_identity_status: null }, true],
  ['a flag that says no', { stripe_identity: false, stripe_identity_status: ' ' }, false],
  ['a status against the flag', { stripe_identity: true, stripe_identity_status: 'processing' }, false],
  ['a status with blanks', { stripe_identity: false, stripe_identity_status: ' verified ' }, true],
])('identity of %s', (_, user, verified) => expect(resolveStripeIdentityStatus(user)).toBe(verified))
