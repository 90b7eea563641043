/*
 * Checks, with Clerk mocked, when a failed token request makes the phone tell the SDK to look into
 * her sign-in. The refusals 401 and 404 do, a 429 or a lost connection doesn't, and the caller
 * gets an error in each case.
 */
import { expect, test, vi } from 'vitest'
import type { SessionApi } from './types'

const clerk = vi.hoisted(() => ({
  session: { getToken: vi.fn() },
  handleUnauthenticated: vi.fn(async () => {}),
}))
vi.mock('@clerk/expo', () => ({
  getClerkInstance: () => clerk,
  isClerkAPIResponseError: (error: object) => 'status' in error,
}))
vi.mock('@clerk/expo/resource-cache', () => ({}))

const refusal = (status: number) => Object.assign(new Error('Refused'), { status })

test.each<[reason: string, Error, asks: boolean]>([
  ['she is signed out', refusal(401), true],
  ['her session is gone', refusal(404), true],
  ['the service is busy', refusal(429), false],
  ['there is no connection', new Error('Offline'), false],
])('a phone that gets no token because %s asks whether her sign-in has ended: $2', async (_, error, asks) => {
  // With the path in a variable, TypeScript doesn't resolve the module, so the cast supplies its
  // type.
  const phone = './index.tsx'
  const { getSessionToken } = (await import(phone)) as SessionApi
  clerk.handleUnauthenticated.mockClear()
  clerk.session.getToken.mockRejectedValue(error)
  await expect(getSessionToken('supabase')).rejects.toThrow()
  expect(clerk.handleUnauthenticated).toHaveBeenCalledTimes(asks ? 1 : 0)
})
