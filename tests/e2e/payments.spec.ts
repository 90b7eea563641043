/*
 * Follows her money through the payments tab and the list of transactions: sending it to the bank,
 * finding a payment and opening its details, and choosing who pays the card fee. Rows are prepared
 * or read through `server`, while `plan`, `loseAnswer` and `page.route` make single calls fail,
 * lose their answer or take longer. The transfer tests read the balance before and after, in
 * cents, which shows whether money moved once, twice or not at all. The tables and the transfer
 * request hold cents too, but the page shows dollars, so 1000 stands for the $10.00 on the screen.
 */
import type { Page, Route } from '@playwright/test'
import type { ServerClient } from '@/sandbox/data-service'
import { expect, loseAnswer, test } from './test'

const tab = '/main/payments'
const feed = '/main/payment/transactions'

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: typeof name === 'string' })

/** Plans how the next calls to a path end. */
const plan = (page: Page, path: string, answer: object) =>
  page.request.post('/sandbox/next', { data: { path, ...answer }, failOnStatusCode: true })

/**
 * One plan covers nine calls, so a page that asks again by itself still meets the failure.
 */
const busy = { status: 500, body: { message: 'Busy' }, times: 9 }

/** Waits until the next press no longer counts as part of the last one. */
const rest = (page: Page) => page.waitForTimeout(500)

/**
 * Checks that the open alert contains every text, and then closes it with "OK". The alert belongs
 * to the steps of a test: until it is answered, the page behind it can't be used.
 */
async function answer(page: Page, ...texts: string[]) {
  const alert = page.getByRole('alertdialog')
  for (const text of texts) await expect(alert).toContainText(text)
  await alert.getByRole('button', { name: 'OK' }).click()
}

/** The figure under "Available Balance", in cents. */
async function available(page: Page) {
  // Takes the first text that is nothing but a number with two decimals, without a dollar sign, so
  // the amounts in the rows don't match.
  const figure = page.getByText(/^[\d,]+\.\d\d$/).first()
  await expect(figure).toBeVisible()
  // Commas are removed before the conversion. Rounding is needed because 0.29 * 100 gives
  // 28.999999999999996, which has to count as 29 cents.
  return Math.round(Number((await figure.innerText()).replaceAll(',', '')) * 100)
}

/**
 * Returns once the amount can be filled in, so callers may type at once. A press on a confirm
 * button still needs a `rest` first if another press came just before.
 */
async function openTransfer(page: Page) {
  await button(page, 'Transfer').click()
  await expect(page.getByLabel('Amount')).toBeVisible()
}

/**
 * `single` fails unless there is exactly one account, so a wrong starting state shows up here.
 */
const userOf = async (server: ServerClient) =>
  (await server.from('stripe_accounts').select('user_id').single().throwOnError()).data.user_id

test('a transfer whose answer is lost moves the money once', async ({ openApp }) => {
  const page = await openApp(tab)
  const before = await available(page)
  await openTransfer(page)
  // The sheet proposes the whole balance until she types an amount of her own.
  await expect(page.getByLabel('Amount')).toHaveValue((before / 100).toFixed(2))
  await page.getByLabel('Amount').fill('10')
  await expect(page.getByText('Free')).toBeVisible()

  // The server carries out the transfer, but the page never hears of it. The balance in the sheet
  // has already dropped by 1000 cents, while the 10 she typed stays for another try.
  await loseAnswer(page, '/stripe/payout')
  await button(page, 'Confirm standard payout').dblclick()
  await expect(page.getByText('We could not confirm this transfer.')).toBeVisible()
  await expect(page.getByText(`Transferable balance: $${((before - 1000) / 100).toFixed(2)}`)).toBeVisible()
  await expect(page.getByLabel('Amount')).toHaveValue('10')
  // After it was closed by mistake, the sheet still asks for the same transfer.
  await page.keyboard.press('Escape')
  await rest(page)
  await openTransfer(page)
  await rest(page)
  await button(page, 'Confirm standard payout').dblclick()
  // The second confirmation must be recognised as the same transfer: she is told that the first
  // one is on its way, and no more money leaves.
  await answer(page, 'Your transfer of $10.00 is on its way to your bank', 'Nothing was sent now.')
  await expect(page.getByLabel('Amount')).toHaveCount(0)
  // The double presses and the repeated confirmation together took $10.00 once; a second transfer
  // would make this `before - 2000`.
  expect(await available(page)).toBe(before - 1000)
})

test('a transfer that she gave up after an empty answer counts, and so does another one that she wants', async ({
  openApp,
}) => {
  const page = await openApp(tab)
  const before = await available(page)
  const send = async () => {
    await openTransfer(page)
    await page.getByLabel('Amount').fill('10')
    await rest(page)
    await button(page, 'Confirm standard payout').click()
  }
  // `route.fetch` lets the real request through, so the money moves, and then the page gets an
  // empty object. Unlike a lost answer, this one arrives but says nothing.
  const answerNothing = async (route: Route) => {
    await route.fetch()
    await route.fulfill({ json: {} })
  }
  await page.route('**/stripe/payout', answerNothing, { times: 1 })
  await send()
  await expect(page.getByText('We could not confirm this transfer.')).toBeVisible()
  await rest(page)
  await button(page, 'Cancel').click()
  await rest(page)
  // After "Cancel" she asks for the same amount again. The app can't know whether the first
  // transfer worked, so this press must settle that one before it sends anything new.
  await send()
  await expect(page.getByRole('alertdialog')).toContainText('Nothing was sent now.')

  // She closes the app before she has read it.
  await page.goto(tab)
  // The message comes back after the page is loaded anew, and stays due until she has pressed
  // "OK".
  await answer(page, 'Your transfer of $10.00 is on its way to your bank')
  await rest(page)
  expect(await available(page)).toBe(before - 1000)
  // The first transfer has now been acknowledged, so the same $10 is a new wish and must really be
  // sent.
  await send()
  await answer(page, 'Standard Payout Initiated', 'Your funds will arrive in 2-4 business days.')
  await expect(page.getByLabel('Amount')).toHaveCount(0)
  // Two transfers of 1000 cents each have left. The figure is asked for repeatedly, because the
  // balance may be read again only after the alert has closed.
  await expect.poll(() => available(page)).toBe(before - 2000)
})

test('she sends the $10 she chose, at once, whatever becomes of her balance', async ({ openApp, server }) => {
  const page = await openApp(tab)
  const before = await available(page)
  await openTransfer(page)
  await page.getByLabel('Amount').fill('10')
  await page.getByRole('radio', { name: /Instant/ }).click()
  await expect(page.getByText('-$0.48')).toBeVisible()
  // A payment of $500.00 arrives while the sheet is open. The balance she started from is out of
  // date now, but the request must still carry her 1000 cents.
  const paidLongAgo = { amount: 50_000, paid: true, updated_at: '2026-01-01T12:00:00Z' }
  await server
    .from('payments')
    .insert({ ...paidLongAgo, user_id: await userOf(server) })
    .throwOnError()

  // Starts listening before the click, so that the request can't slip past.
  const sent = page.waitForRequest('**/stripe/payout')
  await button(page, 'Confirm instant payout').click()
  expect((await sent).postDataJSON()).toMatchObject({ method: 'instant', amount: 1000 })
  await answer(page, 'Instant Payout Initiated', 'approximately 30 minutes')
  // The $500.00 that came in outweigh the $10.00 and the fee that went out, so the figure must
  // have grown.
  expect(await available(page)).toBeGreaterThan(before)

  await openTransfer(page)
  await page.getByRole('radio', { name: /Instant/ }).click()
  // The next instant transfer has to wait half an hour. A few seconds are already gone, so the
  // count stands at 29 minutes and some seconds, and the button is disabled meanwhile.
  await expect(page.getByText(/You can try again in 29 min \d\d sec\./)).toBeVisible()
  await expect(button(page, 'Confirm instant payout')).toBeDisabled()
})

test("a refused transfer shows the server's words and keeps what she typed", async ({ openApp }) => {
  const page = await openApp(tab)
  await openTransfer(page)
  // A comma as decimal sign isn't accepted. The message appears once the field has lost the focus,
  // and nothing can be sent.
  await page.getByLabel('Amount').fill('12,50')
  await page.getByLabel('Amount').blur()
  await expect(page.getByText('Please enter a valid amount')).toBeVisible()
  await expect(button(page, 'Confirm standard payout')).toBeDisabled()
  await page.getByLabel('Amount').fill('12.345')
  await page.getByLabel('Amount').fill('12.34')
  // The refusal comes as `success: false` with a message. The sheet must read the body, show those
  // words and not announce a transfer.
  await plan(page, '/stripe/payout', {
    body: { success: false, message: 'You have insufficient funds for this transfer.' },
  })
  await button(page, 'Confirm standard payout').click()
  await expect(page.getByText('You have insufficient funds for this transfer.')).toBeVisible()
  await expect(page.getByLabel('Amount')).toHaveValue('12.34')
  await expect(page.getByText(/Initiated/)).toHaveCount(0)
  await rest(page)
  // Three seconds are enough to catch the page between the finished transfer and the new balance.
  await plan(page, '/stripe/balance', { delay_ms: 3000 })
  await button(page, 'Confirm standard payout').click()
  await answer(page, 'Standard Payout Initiated')
  // The old balance no longer stands there as if it were the new one.
  await expect(page.getByRole('progressbar', { name: 'Loading' })).toBeVisible()
  await expect(page.getByText('In Transit')).toBeVisible()
})

test('what cannot be read never looks like nothing', async ({ openApp, page }) => {
  // The dashboard stays open under the tab, and its week may well begin with $0.00.
  await page.route('**/rpc/get_*_analytics*', route => route.abort())
  await openApp('/main/dashboard')
  const paymentsTab = page.getByRole('tab', { name: 'Payments' })
  await paymentsTab.waitFor()
  // Planned after the dashboard is there and before the tab is pressed, so the failures meet what
  // the tab itself reads.
  for (const path of ['/stripe/balance', '/rest/v1/payments', '/rest/v1/users', '/rest/v1/deposits']) {
    await plan(page, path, busy)
  }
  await paymentsTab.click()
  await expect(page.getByText('Your account could not be checked')).toBeVisible()
  await expect(page.getByText('Failed to load transactions')).toBeVisible()
  await expect(page.getByText('—').first()).toBeVisible()
  // With every read failing, the tab may show neither a zero balance, nor an empty list, nor an
  // invitation to set up payments that she may have set up long ago.
  for (const text of [/0\.00/, 'No payments yet', /Set Up|setup|Verify/]) {
    await expect(page.getByText(text)).toHaveCount(0)
  }

  await button(page, 'Recent Transactions').click()
  await answer(page, 'Failed to load payout information')
  await expect(page.getByText('No items')).toHaveCount(0)
  await expect(button(page, 'Try again').last()).toBeVisible()
})

test('a payment by link with a tip reads the same wherever she opens it', async ({ openApp, server }) => {
  const page = await openApp('/parts')
  // Picks the latest paid payment that came by link and has a client, so the test doesn't depend
  // on a certain name or amount.
  const { data: payment } = await server
    .from('payments')
    .select('id, name, tip_amount, total_amount')
    .eq('paid', true)
    .not('payment_link', 'is', null)
    .not('client_id', 'is', null)
    .order('updated_at', { ascending: false })
    .limit(1)
    .single()
    .throwOnError()
  // The tab shows only the latest payments.
  const updated_at = new Date().toISOString()
  await server.from('payments').update({ updated_at }).eq('id', payment.id).throwOnError()
  await page.goto(tab)
  const money = (cents: number | null) => `$${(Number(cents) / 100).toFixed(2)}`
  // The backslashes before the placeholder escape the dollar sign that `money` puts in front: 4321
  // cents become the pattern `, \+\$43.21$`, which matches the end of a row's name.
  const row = button(page, new RegExp(`, \\+\\${money(payment.total_amount)}$`)).first()
  const sheet = page.getByRole('dialog')

  // Waits for the details before it takes the whole text of the sheet. The text from the tab is
  // the measure for the other two ways in, so a single differing word fails the test.
  const read = async () => {
    await expect(sheet).toContainText('Appointment Details')
    return sheet.innerText()
  }
  await row.click()
  const fromTab = await read()
  for (const text of [money(payment.total_amount), 'Payment Link', `Tip\n${money(payment.tip_amount)}`]) {
    expect(fromTab).toContain(text)
  }
  await page.goto(feed)
  await row.click()
  expect(await read()).toBe(fromTab)
  await page.goto('/main/dashboard/notifications')
  await button(page, /^Payment received/).click()
  await expect(page).toHaveURL(/\/main\/payments\/transaction-details\?paymentId=[\da-f-]+$/)
  expect(await read()).toBe(fromTab)
})

test('the visit that a payment was for opens in her calendar, and can be used there', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/main/to-do')
  // The tab shows only the latest payments, and which visits those are for depends on the day.
  const { data: payment } = await server
    .from('payments')
    .select('id')
    .match({ type: 'appointment', paid: true })
    .order('updated_at', { ascending: false })
    .limit(1)
    .single()
    .throwOnError()
  // The new name makes the payment easy to find. The change is made before the tab is pressed, so
  // that the tab reads it.
  const latest = { name: 'Hot Towel Facial', updated_at: new Date().toISOString() }
  await server.from('payments').update(latest).eq('id', payment.id).throwOnError()
  await page.getByRole('tab', { name: 'Payments' }).click()
  await button(page, /^Hot Towel Facial/).click()
  await button(page, 'View appointment').click()
  // There the payment opens once more, and closing it leads back to the visit.
  const sheet = page.getByRole('dialog')
  await button(page, 'Paid').click()
  await expect(sheet).toContainText('Hot Towel Facial')
  await button(page, 'Close').last().click()
  await expect(sheet).toBeHidden()
  // Typing a note proves that the visit can be used again and isn't blocked by a sheet that is on
  // its way out.
  await page.getByLabel('Notes').fill('Prefers mornings')
  await button(page, 'Back').click()
  // The payment has closed meanwhile: nothing covers her balance when she returns.
  await page.getByRole('tab', { name: 'Payments' }).click()
  await expect(button(page, 'Transfer')).toBeVisible()
  await page.getByRole('tab', { name: 'To-Do' }).click()
  await button(page, 'Views and settings').click()
  await expect(page.getByText('Month')).toBeVisible()
})

test('the oldest of 2,500 payments is found, and an unpaid deposit does not count yet', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/parts')
  const user_id = await userOf(server)
  const { data: client } = await server
    .from('client_beautician')
    .select('client')
    .eq('full_name', 'Zoë Castellanos')
    .single()
    .throwOnError()
  // Clears the paid payments first, so that the list holds exactly the 2,500 made here, and the
  // one from January 1 is the very oldest.
  await server.from('payments').delete().eq('paid', true).throwOnError()
  const rows = Array.from({ length: 2_500 }, (_, n) => ({
    user_id,
    client_id: n === 0 ? client.client : null,
    amount: n === 0 ? 4321 : 1000,
    paid: true,
    type: 'quick-pay',
    updated_at: new Date(Date.UTC(2025, 0, 1, n)).toISOString(),
  }))
  // Sends the rows in five portions of 500.
  for (let start = 0; start < rows.length; start += 500) {
    await server
      .from('payments')
      .insert(rows.slice(start, start + 500))
      .throwOnError()
  }
  await page.goto(feed)
  // Typed without the dots and in small letters, the name must still find "Zoë", and the search
  // must reach beyond the newest payments to the last one.
  await page.getByRole('searchbox').fill('zoe')
  const oldest = button(page, /Zoë Castellanos.*\+\$43\.21$/)
  await expect(oldest).toBeVisible()
  // Amounts only find payouts.
  await page.getByRole('searchbox').fill('43.21')
  await expect(oldest).toBeHidden()

  await page.getByRole('searchbox').fill('')
  await page.getByRole('tab', { name: 'Deposits' }).click()
  // A deposit that is still open has no plus sign before its amount, unlike money that has come
  // in.
  const open = button(page, /, \$20\.00, Pending$/).first()
  await open.click()
  // The label and the amount may stand on separate lines, and the label may be shown in capitals.
  await expect(page.getByRole('dialog')).toContainText(/Requested\n?\$20\.00/i)
  await expect(page.getByText('Total Paid')).toHaveCount(0)
})

test('she chooses who pays the card fee, and looks into her account at Stripe', async ({
  openApp,
  server,
}) => {
  const page = await openApp(tab)
  await button(page, 'Payment settings').click()
  await expect(page.getByRole('radio', { name: /^On you,.*2\.9% \+ \$0\.35/ })).toBeChecked()
  // There is nothing to save until her choice differs from the stored one, and the same holds
  // again after the successful save.
  await expect(button(page, 'Save')).toBeDisabled()
  await page.getByRole('radio', { name: /^On your clients/ }).click()
  await plan(page, '/rest/v1/transaction_fee_preferences', { status: 500, body: { message: 'Busy' } })
  await button(page, 'Save').click()
  await answer(page, 'Failed to save payment settings')
  await rest(page)
  // She presses "Save" again without choosing anew, so the failed attempt must have kept her
  // choice.
  await button(page, 'Save').click()
  await answer(page, 'Payment settings saved successfully')
  await expect(button(page, 'Save')).toBeDisabled()
  const { data } = await server.from('transaction_fee_preferences').select('fee_type').throwOnError()
  // "On your clients" is stored as 2. The comparison with the whole list also shows that saving
  // twice left a single row.
  expect(data).toEqual([{ fee_type: 2 }])

  const dashboard = page.waitForEvent('popup')
  await rest(page)
  await button(page, /^Open Stripe Dashboard/).click()
  await expect((await dashboard).getByText('On the way to your bank')).toBeVisible()
})
