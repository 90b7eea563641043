/*
 * Checks which step follows from the account's three flags and her identity, including the cases
 * where two things are missing or only payouts are off.
 */
import { expect, test } from 'vitest'
import { placeOf } from './place'

const account = (details_submitted: boolean, charges_enabled: boolean, payouts_enabled: boolean) => ({
  details_submitted,
  charges_enabled,
  payouts_enabled,
})

// The first row shows that a verified identity doesn't help without an account.
test.each([
  ['no account, though her identity is known', null, true, 'intro'],
  ['left half-way', account(false, false, false), true, 'incomplete'],
  ['an account without a verified identity', account(true, true, true), false, 'identity'],
  ['payouts still off', account(true, true, false), true, 'incomplete'],
  ['nothing missing', account(true, true, true), true, 'completed'],
] as const)('%s', (_, stored, isVerified, place) => expect(placeOf(stored, isVerified)).toBe(place))
