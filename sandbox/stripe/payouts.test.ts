/*
 * Checks payouts, identity checks and the dashboard link over HTTP against one running sandbox.
 * Before each test the sandbox goes back to the studio seed and Maya signs in again, so no test
 * builds on another. The helpers send requests in her name, while some tests change or read tables
 * directly to set up a state or see its result. Time passes only as far as a test moves the
 * sandbox clock, in minutes.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { openSandbox } from '@/tests/sandbox'
import { demonstrationEmail } from '../seeds/studio'
import { accountIdOf } from './account-id'

type Sandbox = Awaited<ReturnType<typeof openSandbox>>

let sandbox: Sandbox
let maya: Awaited<ReturnType<Sandbox['signIn']>>

beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(async () => {
  await sandbox.post('/sandbox/reset', { seed: 'studio' })
  maya = await sandbox.signIn(demonstrationEmail)
})
afterAll(() => sandbox.close())

/**
 * Merges the HTTP status with the fields of the answer, so one `toMatchObject` can check both. A
 * `status` field in the answer would replace the HTTP one.
 */
const call = async (path: string, body = {}) => {
  const answer = await sandbox.post(path, body, { authorization: `Bearer ${await maya.token()}` })
  return { status: answer.status, ...(await answer.json()) }
}
const balance = () => call('/stripe/balance')
/**
 * `amount` is unknown so that tests can also send text and fractions.
 */
const send = (amount: unknown, method = 'standard', request_id?: string) =>
  call('/stripe/payout', { amount, method, request_id })
const advance = (advance_minutes: number) => sandbox.post('/sandbox/clock', { advance_minutes })

test('she begins with money available, money pending and a payout on its way', async () => {
  const { available, pending, inTransit, instantAvailable, pendingPayouts } = await balance()
  expect(available).toBeGreaterThan(pending)
  expect(pending).toBeGreaterThan(0)
  expect(instantAvailable).toBe(available + pending)
  // The list runs from newest to oldest and also holds payouts already paid. The first one's
  // amount equals `inTransit`, so it alone is still on its way.
  expect(pendingPayouts[0]).toMatchObject({ status: 'pending', method: 'standard', amount: inTransit })
  expect(pendingPayouts.length).toBeGreaterThan(4)
})

test('a request moves its money once, however often it comes', async () => {
  const before = await balance()
  await sandbox.post('/sandbox/next', { path: '/stripe/payout', drop: true })
  // The first attempt gets no answer, as if the connection had dropped, which is when an app would
  // try again with the same id.
  await expect(send(1000, 'standard', 'a')).rejects.toThrow()
  // Sent together, so that the second arrives while the first may still be running. All three
  // attempts may lower the balance by 1000 only once.
  const replies = await Promise.all([send(1000, 'standard', 'a'), send(1000, 'standard', 'a')])
  expect(replies).toMatchObject([{ success: true }, { success: true }])
  expect((await balance()).available).toBe(before.available - 1000)
})

test('an instant payout also takes pending money, once in half an hour', async () => {
  const { available, instantAvailable } = await balance()
  // Too little money is an ordinary answer with status 200 and `success: false`, not an HTTP
  // error.
  expect(await send(available + 1)).toMatchObject({
    status: 200,
    success: false,
    message: 'You have insufficient funds for this transfer.',
  })
  expect(await send(available + 100, 'instant')).toMatchObject({ success: true })
  // With 5000 available and 2000 pending, 5100 is paid out: nothing stays available, and pending
  // falls to 7000 - 5000 - 100 = 1900.
  expect(await balance()).toMatchObject({ available: 0, pending: instantAvailable - available - 100 })
  expect(await send(50, 'instant')).toMatchObject({
    success: false,
    message: 'Instant payouts are limited to once every 30 minutes. Please try again shortly.',
  })
  // One minute past the half hour, so the payout above no longer counts.
  await advance(31)
  expect(await send(50, 'instant')).toMatchObject({ success: true })
})

test('a standard payout arrives after two business days, and she is told once', async () => {
  const told = async () => {
    const { data } = await sandbox.server
      .from('user_notifications')
      .select('title, message')
      .eq('title', 'Your payout has arrived')
      .throwOnError()
    return data.map(({ message }) => message)
  }
  const { inTransit } = await balance()
  // Two business days span at most four calendar days, as from Friday to Tuesday, so this is
  // enough on whatever day the test runs.
  await advance(4 * 24 * 60)
  // Gives the clock's job another run, which would add a second message if it picked the same
  // payout again.
  await advance(1)
  expect(await told()).toEqual([`$${(inTransit / 100).toFixed(2)} is in your bank account.`])
  expect((await balance()).inTransit).toBe(0)
})

test('nothing is paid out that her own records do not allow', async () => {
  const { server } = sandbox
  const { userId: user_id } = maya
  // Below the minimum, not whole cents, text, and negative.
  for (const amount of [49, 100.5, '1000', -100]) expect((await send(amount)).status).toBe(400)
  await server
    .from('users')
    .update({ stripe_identity_status: 'requires_input' })
    .eq('user_id', user_id)
    .throwOnError()
  expect(await send(1000)).toMatchObject({ status: 409, message: 'Payments are not set up yet.' })
  // The missing account is reported before her identity matters, so the answer turns from 409 to
  // 404.
  await server.from('stripe_accounts').delete().eq('user_id', user_id).throwOnError()
  expect(await send(1000)).toMatchObject({ status: 404 })
})

test.each([
  ['Verified', 'Canceled'],
  ['Verified', 'Processing'],
  ['Processing', 'Canceled'],
])('an identity check stays "%s" when a second one ends in "%s"', async (first, second) => {
  // Without this the seeded status could already block the first ending.
  await sandbox.server
    .from('users')
    .update({ stripe_identity: false, stripe_identity_status: null })
    .eq('user_id', maya.userId)
    .throwOnError()
  const open = async () =>
    (await call('/stripe/identity/session', { return_url: 'com.talvenor.orvi://' })).url
  // Both pages are open before either is sent, as when she starts a second check without finishing
  // the first.
  const pages = [await open(), await open()]
  // Looks after each step and expects the same both times: for "Processing" then "Canceled", the
  // status is `processing` after the first and still after the second.
  for (const [place, end] of [first, second].entries()) {
    await fetch(pages[place], { method: 'POST', body: new URLSearchParams({ end }) })
    const { data } = await sandbox.server
      .from('users')
      .select('stripe_identity, stripe_identity_status')
      .eq('user_id', maya.userId)
      .single()
      .throwOnError()
    expect(data).toEqual({
      stripe_identity: first === 'Verified',
      stripe_identity_status: first.toLowerCase(),
    })
  }
})

test('the link to her account opens once', async () => {
  // The route goes by the signed-in caller; its handler does not read `account_id`.
  const { url } = await call('/api/create-login-link', { account_id: accountIdOf(maya.userId) })
  expect(await (await fetch(url)).text()).toContain('On the way to your bank')
  expect((await fetch(url)).status).toBe(410)
})
