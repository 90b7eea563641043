/*
 * Covers text messages from both ends: paying for them and switching them on, and looking through
 * the log of what was sent. Where a test needs a certain state, it opens another page first,
 * writes the rows straight to the server and only then goes to the page in question, which
 * therefore starts from them. Failures come from routes in the browser or from the sandbox, often
 * for a limited number of requests, so that a later try gets through. The stored rows then show
 * whether a failure changed anything it shouldn't.
 */
import type { Page } from '@playwright/test'
import type { ServerClient } from '@/sandbox/data-service'
import { expect, test } from './test'

const hub = '/main/dashboard/customize-profile'

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: typeof name === 'string' })

/** Waits until the next press no longer counts as part of the last one. */
const rest = (page: Page) => page.waitForTimeout(500)

/**
 * Waits until the alert has gone, so that the next call can't read the text of the old one, and
 * then until presses count again.
 */
async function answer(page: Page, text: string, press = 'OK') {
  const alert = page.getByRole('alertdialog')
  await expect(alert).toContainText(text)
  await alert.getByRole('button', { name: press }).click()
  await expect(alert).toHaveCount(0)
  await rest(page)
}

/**
 * The amount has to be chosen before, since Confirm goes straight on to the card.
 */
async function pay(page: Page, card: string) {
  await button(page, 'Confirm').click()
  await page.getByLabel('Card number').fill(card)
  await page.getByRole('button', { name: /^Pay/ }).click()
}

const texts = (page: Page, count: number) =>
  expect(page.getByText(String(count), { exact: true }).first()).toBeVisible()

test('with an empty balance texts stay off until she has bought some', async ({ openApp, server }) => {
  const page = await openApp('/main/dashboard')
  // `single()` accepts exactly one row, so the settings found here can only be hers.
  const { data: row } = await server.from('sms_settings').select('user_id').single().throwOnError()
  await server.from('user_balances').update({ balance: 0 }).eq('user_id', row.user_id).throwOnError()
  await server.from('sms_settings').update({ enabled: false }).eq('user_id', row.user_id).throwOnError()
  await page.goto(`${hub}/text-settings`)
  await page.getByRole('switch').click()
  await answer(page, 'No Balance', 'Add Balance')
  await button(page, 'Add to Balance').click()
  await rest(page)

  // One dollar above the limit. The refusal comes before any card is asked for.
  await page.getByLabel('Add Amount').fill('501')
  await button(page, 'Confirm').click()
  await answer(page, 'Maximum amount is $500')
  await button(page, '$25').click()
  await pay(page, '4000000000000002')
  await answer(page, 'Your card was declined.')

  // The answers about the payment and its state both get lost. The next try finds out, and charges nothing.
  await page.route('**/sim/stripe/confirm', async route => {
    await route.fetch()
    await route.abort()
  })
  // The steps of `pay` are written out because the route that loses the state may be added only
  // once the card is filled in. Added earlier, its single use could be spent on another request.
  await button(page, 'Confirm').click()
  await page.getByLabel('Card number').fill('4242424242424242')
  await page.route('**/sim/stripe/intent*', route => route.abort(), { times: 1 })
  await page.getByRole('button', { name: /^Pay/ }).click()
  await answer(page, 'this may or may not have gone through')
  // This time Confirm leads to no card form: the question about the earlier payment gets through
  // and settles it.
  await button(page, 'Confirm').click()
  await answer(page, 'Nothing was charged now.')
  // $25 buys 250 texts, and the balance began at 0. So the declined card added nothing, and the
  // last try didn't pay a second time, which would have made 500.
  await texts(page, 250)

  await button(page, 'Back').click()
  await rest(page)
  await page.getByRole('switch').click()
  await expect(page.getByRole('switch')).toBeChecked()
})

test('with auto-reload an empty balance keeps no texts off, but she is warned', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/main/dashboard')
  // The filter matches every row that has a user, so no id has to be looked up first.
  await server
    .from('user_balances')
    .update({ balance: 0, auto_reload_enabled: true, auto_reload_amount: 30 })
    .not('user_id', 'is', null)
    .throwOnError()
  await server.from('sms_settings').update({ enabled: false }).not('user_id', 'is', null).throwOnError()
  await page.goto(`${hub}/text-settings`)
  // The pattern is tied to the end of the button's name, so the warning has to be the last thing
  // it says.
  await expect(button(page, /If auto-reload can't charge your card, no texts will be sent\.$/)).toBeVisible()
  await page.getByRole('switch').click()
  await expect(page.getByRole('switch')).toBeChecked()
})

test('settings that could not be read are not saved over', async ({ openApp, server }) => {
  const page = await openApp('/main/dashboard')
  // Unusual values on purpose: if the page filled the gaps with defaults and saved them, these
  // would change.
  const own = { appointment_reminder_text: 'See you soon!', fee_charged: null, rebooking_text: false }
  const { data: row } = await server.from('sms_settings').select('user_id').single().throwOnError()
  await server.from('sms_settings').update(own).eq('user_id', row.user_id).throwOnError()
  const read = async () => (await server.from('sms_settings').select().single().throwOnError()).data
  const before = await read()
  // Two failures in a row, and only then does reading work again. Try again is therefore pressed
  // after both have been used up.
  const failure = { path: '/rest/v1/sms_settings', status: 500, times: 2 }
  await page.request.post('/sandbox/next', { data: failure, failOnStatusCode: true })
  await page.goto(`${hub}/text-settings`)
  await expect(page.getByText('Failed to load SMS settings')).toBeVisible()
  // Without a Save button, nothing on the page can write settings that were never read.
  await expect(button(page, 'Save')).toHaveCount(0)
  expect(await read()).toEqual(before)

  await button(page, 'Try again').click()
  await page.getByRole('checkbox', { name: /^Cancellations/ }).click()
  await button(page, 'Save').click()
  await answer(page, 'SMS settings saved successfully')
  // Her text and the switched-off rebooking survive. The press turned cancellations off, and
  // `fee_charged`, which was null, is stored as true by this save.
  expect(await read()).toMatchObject({ ...own, fee_charged: true, appointment_cancellations: false })
})

test('she still sees that texts are off when that can’t be read again', async ({ openApp, server }) => {
  const page = await openApp('/main/dashboard')
  await server.from('sms_settings').update({ enabled: false }).not('user_id', 'is', null).throwOnError()
  await page.goto(`${hub}/text-balance`)
  // Seeing the button first makes sure that the page has read the state once, before the route
  // fails every later read.
  await expect(button(page, 'Enable SMS')).toBeVisible()
  await page.route('**/rest/v1/sms_settings*', route => route.abort())
  // Only a quick movement counts as a pull.
  await expect(async () => {
    const handle = page.getByRole('heading', { name: 'Current Balance' })
    // The finger starts at 200 and moves to 400, so it pulls the page down by 200 pixels. On a
    // slow machine that can take too long to count, so `toPass` repeats the whole gesture until
    // the message appears.
    const touch = (pageY: number) => ({ touches: [{ identifier: 1, pageY }] })
    await handle.dispatchEvent('touchstart', touch(200))
    await handle.dispatchEvent('touchmove', touch(400))
    await handle.dispatchEvent('touchend', { touches: [] })
    await expect(page.getByText('Not refreshed')).toBeVisible()
  }).toPass()
  await expect(button(page, 'Enable SMS')).toBeVisible()
})

test('auto-reload that is switched off stays off, and a failed save keeps her amount', async ({
  openApp,
  server,
}) => {
  const page = await openApp(`${hub}/text-balance`)
  const open = async () => {
    await button(page, /^Auto-Reload/).click()
    await rest(page)
  }
  await open()
  await page.getByRole('switch').click()
  await page.getByLabel('Reload Amount').fill('30')
  // Only the next request fails. The same form, left open, can then be saved without typing the
  // amount again.
  await page.route('**/rest/v1/user_balances*', route => route.abort(), { times: 1 })
  await button(page, 'Save').click()
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click()
  await rest(page)
  await expect(page.getByLabel('Reload Amount')).toHaveValue('30')
  // Before her first top-up there is no card that it could charge.
  const topUps = { transaction_type: 'reload' }
  // `select()` returns the rows as they are deleted, so that the same ones can be put back a few
  // lines below.
  const { data: removed } = await server
    .from('balance_transactions')
    .delete()
    .match(topUps)
    .select()
    .throwOnError()
  await button(page, 'Save').click()
  await answer(page, 'Add texts once first. Auto-reload uses the card you pay with.')
  await server.from('balance_transactions').insert(removed).throwOnError()
  await button(page, 'Save').click()
  await answer(page, 'Auto-reload enabled!')
  await expect(page.getByText('Automatically reload $30 when balance is low')).toBeVisible()

  // If auto-reload is on but has no amount, she can save the one that is suggested.
  const { data: row } = await server.from('sms_settings').select('user_id').single().throwOnError()
  await server
    .from('user_balances')
    .update({ auto_reload_amount: null })
    .eq('user_id', row.user_id)
    .throwOnError()
  await page.reload()
  await open()
  // Nothing is changed before this press. The form has to treat the suggested $50 as something to
  // save, although she never typed it.
  await button(page, 'Save').click()
  await answer(page, 'Auto-reload enabled!')
  await expect(page.getByText('Automatically reload $50 when balance is low')).toBeVisible()

  await open()
  await page.getByRole('switch').click()
  await button(page, 'Save').click()
  await answer(page, 'Auto-reload disabled!')
  await open()
  // Opening the form again shows what was kept, not merely how she left the switch.
  await expect(page.getByRole('switch')).not.toBeChecked()
})

/** Adds messages to her log. The one to client 1 has failed. */
async function sendMessages(server: ServerClient, first: number, count: number) {
  const { data } = await server.from('sms_settings').select('user_id').single().throwOnError()
  // A higher number means a newer message: number 1 is dated 199 minutes ago and number 120 is
  // dated 80 minutes ago. Messages added later with higher numbers therefore belong above the
  // earlier ones, and none lies in the future as long as the numbers stay below 200.
  await server
    .from('notification_delivery_logs')
    .insert(
      Array.from({ length: count }, (_, n) => ({
        user_id: data.user_id,
        status: first + n === 1 ? 'failed' : 'sent',
        recipient: `client-${first + n}@example.com`,
        created_at: new Date(Date.now() + (first + n - 200) * 60_000).toISOString(),
      })),
    )
    .throwOnError()
}

/** Without appointments, the server plans no reminders meanwhile. */
async function emptyLog(server: ServerClient) {
  await server.from('appointments').delete().not('appointment_id', 'is', null).throwOnError()
  await server.from('notification_delivery_logs').delete().not('id', 'is', null).throwOnError()
}

test('every message shows once, even those that come in while she scrolls', async ({ openApp, server }) => {
  const page = await openApp('/main/dashboard')
  await emptyLog(server)
  await sendMessages(server, 1, 115)
  // A busy browser never has an idle moment.
  await page.addInitScript(() => {
    // The callback is dropped without ever being called, so loading that waits for an idle moment
    // would never happen. The script runs before the page's own, from the next navigation on.
    window.requestIdleCallback = () => 0
  })
  await page.route('**/rpc/fetch_notification_delivery_logs_v1', route => route.abort(), { times: 2 })
  await page.goto(`${hub}/communication-status`)
  await expect(page.getByText('The server could not be reached.')).toBeVisible()
  await button(page, 'Try again').click()
  await expect(page.getByText('client-115@example.com')).toBeVisible()
  // These arrive when the first part of the list is already showing. If older messages were
  // fetched by counting from the top, everything would have moved by five and some would show
  // twice.
  await sendMessages(server, 116, 5)

  // The wheel scrolls whatever is under the pointer, so the pointer has to be over the list.
  await page.mouse.move(200, 500)
  // Turns the wheel a step at a time until the message is in the page. A positive step goes down
  // to older messages, a negative one up to newer ones.
  const scrollTo = (recipient: string, step: number) =>
    expect(async () => {
      await page.mouse.wheel(0, step)
      expect(await page.getByText(/^client-\d+@/).allTextContents()).toContain(recipient)
    }).toPass({ intervals: [50] })
  await scrollTo('client-1@example.com', 800)
  await expect(page.getByText('client-1@example.com')).toHaveCount(1)
  await expect(page.getByText('You’re all caught up.')).toBeVisible()
  await scrollTo('client-120@example.com', -800)
  // All of them are counted: the 115 from the start and the 5 that came in meanwhile.
  await expect(page.getByRole('tab', { name: 'All, 120' })).toBeVisible()
})

test('a message that she has opened stays read, and a filter looks further back', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/main/dashboard')
  await emptyLog(server)
  await sendMessages(server, 1, 120)
  await page.goto(hub)
  await button(page, /^Email & SMS Status/).click()
  // The double click must open the message once, without its second press doing anything in the
  // details.
  await button(page, /^Unread.*client-120@/).dblclick()
  await expect(page.getByText('Appointment ID')).toBeVisible()
  // The address of the recipient must not get into the URL; "example" is a part of it.
  expect(page.url()).not.toContain('example')
  // The details can be open before the mark is stored, so this is polled instead of read once.
  const isRead = async () =>
    (
      await server
        .from('notification_delivery_logs')
        .select('has_user_read')
        .eq('recipient', 'client-120@example.com')
        .single()
        .throwOnError()
    ).data.has_user_read
  await expect.poll(isRead).toBe(true)

  // The details show the same status as the list, even after a change.
  await server
    .from('notification_delivery_logs')
    .update({ status: 'failed' })
    .eq('recipient', 'client-120@example.com')
    .throwOnError()
  // The first Back leaves the details and the second the list, so that the list is opened anew and
  // finds the changed status.
  await button(page, 'Back').click()
  await rest(page)
  await button(page, 'Back').click()
  await rest(page)
  await button(page, /^Email & SMS Status/).click()
  await button(page, /Failed, client-120@/).click()
  await expect(page.getByText('Appointment ID')).toBeVisible()
  await expect(page.getByText('Failed', { exact: true }).last()).toBeVisible()
  await page.goto(`${hub}/communication-status`)
  // One message on the first page has been read.
  await expect(page.getByRole('tab', { name: 'All, 49' })).toBeVisible()

  // Messages that match a filter may be further back than those she has loaded.
  await page.getByRole('tab', { name: /^Failed/ }).click()
  // Two messages match: 120, which was changed above, and 1, the oldest of all. The page must not
  // claim that there are none before it has looked that far back.
  await expect(page.getByText('No logs yet')).toHaveCount(0)
  await expect(async () => {
    // The list may load by itself and take the button away between the look and the press. The
    // short limit gives up such a try quickly, and `toPass` starts the next one.
    if (await button(page, 'Load more').isVisible()) await button(page, 'Load more').click({ timeout: 300 })
    await expect(page.getByText('client-1@example.com')).toBeVisible({ timeout: 300 })
  }).toPass({ intervals: [50] })
})
