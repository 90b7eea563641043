import { setBadgeCountAsync } from 'expo-notifications'
import { Platform } from 'react-native'
import { expect, test, vi } from 'vitest'
import { clearBadge, setBadge } from './badge'

vi.mock('@react-native-async-storage/async-storage', () => import('@/tests/device-store'))
vi.mock('expo-notifications', () => ({ setBadgeCountAsync: vi.fn() }))

test('Android hears of a 0, which removes her reminders, only while the icon shows a number', async () => {
  Platform.OS = 'android'
  const passedOn = vi.mocked(setBadgeCountAsync)
  const lastCount = () => passedOn.mock.lastCall?.[0]

  await setBadge(0)
  expect(passedOn).not.toHaveBeenCalled()

  passedOn.mockResolvedValue(false) // This phone shows no numbers.
  await setBadge(3)
  await setBadge(0)
  expect(lastCount()).toBe(3)

  passedOn.mockResolvedValue(true)
  await setBadge(3)
  await setBadge(0)
  expect(lastCount()).toBe(0)
  await setBadge(0)
  expect(passedOn).toHaveBeenCalledTimes(3)

  await setBadge(3)
  await clearBadge()
  await setBadge(0)
  expect(passedOn).toHaveBeenCalledTimes(5)
})
