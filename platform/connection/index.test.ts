/*
 * Checks that a save without an answer counts as "offline" only while the phone reports no
 * connection. The module remembers the latest report, so the steps build on one another and their
 * order matters.
 */
import { addNetworkStateListener, type NetworkStateType } from 'expo-network'
import { expect, test, vi } from 'vitest'
import { kindWithoutAnswer } from '../no-answer'
import { connection } from '.'

vi.mock('expo-network', () => ({
  NetworkStateType: { NONE: 'NONE' },
  getNetworkStateAsync: async () => ({ type: 'NONE' }),
  addNetworkStateListener: vi.fn(),
}))
// Tests otherwise get the browser's side.
vi.mock('./index.web', () => {
  const phone = './index.ts'
  return import(phone)
})

/**
 * Plays the phone: calls the listener that `follow` registered last.
 */
const report = (type: string) =>
  vi.mocked(addNetworkStateListener).mock.lastCall?.[0]({ type: type as NetworkStateType })

test('a save in flight mode fails for lack of a connection, and leaves no doubt', async () => {
  expect(kindWithoutAnswer('POST')).toBe('unanswered')
  connection.follow()
  // `follow` doesn't wait for the phone's first answer, so the change shows only a moment later.
  await vi.waitFor(() => expect(kindWithoutAnswer('POST')).toBe('offline'))
  report('WIFI')
  expect(kindWithoutAnswer('POST')).toBe('unanswered')
  report('NONE')
  expect(kindWithoutAnswer('POST')).toBe('offline')
  // The phone doesn't know, so a request may get through.
  report('UNKNOWN')
  expect(kindWithoutAnswer('POST')).toBe('unanswered')
})
