/*
 * Runs the fee preference lookup against canned rows, to show what a missing row, a stored row and
 * a failed read turn into.
 */
import { expect, test, vi } from 'vitest'
import { begin } from '@/tests/canned-server'
import { fetchFeePreference } from './fee-preference'

vi.mock('@/constants/settings', () => import('@/tests/canned-server'))
vi.mock('@/platform/diagnostics')
vi.mock('../backend/supabase', () => import('@/tests/canned-server'))

test.each([
  ['no choice', {}, { fee_type: 2 }],
  ['her choice', { data: { user_id: 'user_1', fee_type: 1 } }, { user_id: 'user_1', fee_type: 1 }],
])('the card fee: %s', async (_, transaction_fee_preferences, preference) => {
  begin({ transaction_fee_preferences })
  expect(await fetchFeePreference('user_1')).toEqual(preference)
})

test('a failed read is not taken for "no choice"', async () => {
  // If the lookup ignored this error, its null data would become the default fee type 2, as if she
  // had chosen nothing.
  begin({ transaction_fee_preferences: { error: { message: 'Timeout' } } })
  await expect(fetchFeePreference('user_1')).rejects.toThrow('Timeout')
})
