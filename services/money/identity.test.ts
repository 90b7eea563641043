/*
 * Checks `createIdentityVerificationSession` with the server call replaced by a mock. Each test
 * sets the reply first and then calls `start`, so the outcome depends on that reply alone.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { callMakerApi } from '../backend/maker-api'
import { createIdentityVerificationSession } from './identity'

vi.mock('@/constants/settings', () => ({ settings: {} }))
vi.mock('@/platform/diagnostics')
vi.mock('@/platform/remote-config')
// Starting a check never reads a table, so an empty module is enough to let the import succeed.
vi.mock('../backend/supabase', () => ({}))
vi.mock('../backend/maker-api', () => ({ callMakerApi: vi.fn() }))

beforeEach(() => void vi.spyOn(console, 'error').mockImplementation(() => {}))

const start = () => createIdentityVerificationSession('user_1', 'com.example://back')

test('an identity check opens at the address from the server, whichever field that is in', async () => {
  vi.mocked(callMakerApi).mockResolvedValue({ verification_url: 'https://verify.example.com' })
  expect(await start()).toEqual({ url: 'https://verify.example.com' })
  const body = { user_id: 'user_1', return_url: 'com.example://back' }
  expect(callMakerApi).toHaveBeenCalledWith('/stripe/identity/session', { body })
})

// The first reply carries an address as well as an error, which shows that the error wins. The
// second has neither.
test.each([
  ['refuses', { url: 'https://verify.example.com', error: 'Already verified' }, 'Already verified'],
  ['sends no address', {}, 'Verification URL not found'],
])('no identity check opens if the server %s', async (_, reply, message) => {
  vi.mocked(callMakerApi).mockResolvedValue(reply)
  await expect(start()).rejects.toThrow(message)
})
