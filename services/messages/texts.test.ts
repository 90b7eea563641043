/*
 * Checks, against canned answers, what a top-up of the text balance asks of the server and that
 * the payment sheet's parameters come back unchanged.
 */
import { expect, test, vi } from 'vitest'
import { answer, begin, calls } from '@/tests/canned-server'
import { cents } from '@/utils/money'
import { fetchBalanceReloadSheetParams } from './texts'

vi.mock('@/constants/settings', () => import('@/tests/canned-server'))
vi.mock('@/platform/diagnostics')
vi.mock('@/platform/remote-config')
vi.mock('@/platform/session', () => import('@/tests/canned-server'))
vi.mock('../backend/supabase', () => import('@/tests/canned-server'))

test('a top-up is in whole dollars, and its card is saved', async () => {
  const sheet = { customer: 'cus_1', ephemeralKey: 'ek_1', paymentIntent: 'pi_1_secret_1' }
  begin()
  // The answer has to be waiting before the call. The amount goes in as 2000 cents and must be
  // sent as 20.
  answer(sheet)
  expect(await fetchBalanceReloadSheetParams('user_1', cents(2000))).toEqual(sheet)
  expect(calls()).toEqual([
    ['/stripe/reload-balance', { user_id: 'user_1', amount: 20, saveAsDefault: true }],
  ])
})
