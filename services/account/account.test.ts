/*
 * Checks when rememberUser empties the phone's store and when it leaves it alone. The mocked
 * AsyncStorage and `entries` come from the same module, so a test can prepare the store directly
 * and look at what is left.
 */
import AsyncStorage from '@react-native-async-storage/async-storage'
import { beforeEach, expect, test, vi } from 'vitest'
import { entries } from '@/tests/device-store'
import { rememberUser } from './account'

vi.mock('@react-native-async-storage/async-storage', () => import('@/tests/device-store'))
vi.mock('@/constants/settings', () => ({ settings: {} }))
vi.mock('@/platform/diagnostics')
vi.mock('@/platform/remote-config')
vi.mock('@/platform/session')

beforeEach(() => entries.clear())

test.each([
  ['her own', 'user_ana', false],
  ["another user's", 'user_eva', true],
  ["an unknown user's", undefined, true],
])('of %s entries on the phone, the next user finds only hers', async (_, lastUserId, isAnother) => {
  entries.set('draft', 'Ana L')
  // The undefined case stores no id at all. Entries without a known owner count as somebody
  // else's, so the draft has to go.
  if (lastUserId) entries.set('lastUserId', lastUserId)
  expect(await rememberUser('user_ana')).toBe(isAnother)
  expect(entries.has('draft')).toBe(!isAnother)
  expect(entries.get('lastUserId')).toBe('user_ana')
})

test('a phone that fails to say who was there last keeps everything', async () => {
  entries.set('draft', 'Ana L').set('lastUserId', 'user_ana')
  vi.spyOn(AsyncStorage, 'getItem').mockRejectedValueOnce(new Error('The disk is busy.'))
  expect(await rememberUser('user_ana')).toBe(false)
  expect(entries.get('draft')).toBe('Ana L')
})
