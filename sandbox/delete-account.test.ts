/*
 * Plays a professional who deletes her account, and checks what is left afterwards. The app
 * deletes her row first; then a call deletes the account but its answer is lost, and a second call
 * finds nobody signed in. By then her subscriptions must be canceled, their members told, unpaid
 * payments gone and her picture no longer served. Lists taken before the deletion are compared
 * with what is there after it, so the order of the steps matters.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openSandbox } from '@/tests/sandbox'
import { demonstrationEmail } from './seeds/studio'

let sandbox: Awaited<ReturnType<typeof openSandbox>>

beforeAll(async () => {
  sandbox = await openSandbox({ seed: 'studio' })
})
afterAll(() => sandbox.close())

test('deleting her account ends all that ran in her name, even if the app has already deleted her row', async () => {
  const { server } = sandbox
  const { client, userId, clientToken } = await sandbox.signIn(demonstrationEmail)
  const live = () =>
    server
      .from('membership_subscriptions')
      .select('client_info(email, phone_number)')
      .eq('provider_user_id', userId)
      .neq('status', 'canceled')
      .throwOnError()
  // The e-mail addresses that she typed in herself are deleted with her row.
  const members = (await live()).data.map(
    ({ client_info }) => client_info?.email ?? `+${client_info?.phone_number}`,
  )
  // The list has to be taken before the next update, because without `client_id` the join no
  // longer leads to an address. An empty list would prove nothing below.
  expect(members.length).toBeGreaterThan(0)
  // Some are known only by their customer id at Stripe.
  await server
    .from('membership_subscriptions')
    .update({ client_id: null })
    .eq('status', 'active')
    .throwOnError()
  const payments = async () =>
    (await server.from('payments').select('paid').eq('user_id', userId).throwOnError()).data
  const paid = (await payments()).filter(payment => payment.paid)
  // Some payments must be unpaid, or the later comparison would pass even if none were deleted.
  expect((await payments()).length).toBeGreaterThan(paid.length)

  const avatars = client.storage.from('avatars')
  const file = `${userId}/1.png`
  await avatars.upload(file, new Blob(['x'], { type: 'image/png' }), { contentType: 'image/png' })
  const { publicUrl } = avatars.getPublicUrl(file).data
  expect((await fetch(publicUrl)).status).toBe(200)
  await client.from('users').delete().eq('user_id', userId).throwOnError()

  const remove = async () => {
    const headers = { cookie: `sandbox_client=${clientToken}` }
    return (await fetch(`${sandbox.url}/sim/clerk/me`, { method: 'DELETE', headers })).status
  }
  // The account is deleted, but the answer gets lost, and she presses again.
  await sandbox.post('/sandbox/next', { path: '/sim/clerk/me', drop: true })
  await expect(remove()).rejects.toThrow()
  expect(await remove()).toBe(401)

  expect((await live()).data).toEqual([])
  const told = (await (await fetch(`${sandbox.url}/sandbox/outbox`)).json()) as { to: string }[]
  // The order of the messages doesn't matter, but a member who is told twice makes this fail.
  expect(told.map(({ to }) => to).sort()).toEqual(members.sort())
  expect(await payments()).toEqual(paid)
  expect((await fetch(publicUrl)).status).not.toBe(200)
  for (const table of ['users', 'push_tokens', 'stripe_accounts', 'notification_delivery_logs'] as const) {
    expect((await server.from(table).select('user_id').throwOnError()).data).toEqual([])
  }
})
