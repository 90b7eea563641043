/*
 * Takes payments through the checkout of a visit and through the quick payment, and compares what
 * she sees with the records on the server. Cards are declined, answers get lost, links are paid in
 * another tab and clients change in between; afterwards the stored payments are read to show that
 * money was taken once or not at all. The card sheet appears after the tip has been chosen, so
 * payWith comes after that step. A broken route stays broken until it is removed, unless it was
 * limited to one use.
 */
import type { Page } from '@playwright/test'
import type { ServerClient } from '@/sandbox/data-service'
import { scan } from './read-code'
import { expect, test } from './test'

/**
 * A string has to match the whole name, so 'Pay' finds neither "Pay $12.50" nor "Payment method".
 * A pattern is matched as it stands.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: typeof name === 'string' })

/** The card is charged, but the answer is lost. If only the connection broke, the browser would ask again by itself. */
const loseConfirmation = (page: Page) =>
  page.route('**/sim/stripe/confirm', async route => {
    // The request is let through to the server first. Aborting without this step would mean that
    // no card was charged.
    await route.fetch()
    await route.abort()
  })

/** A visit that is still to be paid, although its deposit has been. */
async function findVisit(server: ServerClient) {
  // The inner join lets the condition on the deposit decide about the visit itself. With an
  // ordinary join, visits without a paid deposit would be returned too, just with an empty list.
  const { data } = await server
    .from('appointments')
    .select('appointment_id, user_id, deposits!inner(status)')
    .match({ paid: false, confirmed: true, status: 'active', 'deposits.status': 'paid' })
    .order('date', { ascending: false })
    .limit(1)
    .single()
    .throwOnError()
  return data
}

const paidFor = async (server: ServerClient, appointment_id: number) => {
  // The deposit is a payment of another type and attempts that came to nothing aren't paid, so
  // both stay out of the result.
  const { data } = await server
    .from('payments')
    .select('amount, tip_amount, total_amount')
    .match({ appointment_id, type: 'appointment', paid: true })
    .throwOnError()
  return data
}

async function payWith(page: Page, card: string) {
  const sheet = page.getByRole('dialog', { name: 'Card payment' })
  await sheet.getByLabel('Card number').fill(card)
  await sheet.getByRole('button', { name: /^Pay/ }).click()
}

const open = (id: number) => `/main/payment/appointment-pay?appointmentId=${id}`

test('button, sheet, record and payments tab agree, and a lost answer charges nothing twice', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/main/payments')
  const { appointment_id, user_id } = await findVisit(server)
  await server
    .from('transaction_fee_preferences')
    .update({ fee_type: 2 })
    .eq('user_id', user_id)
    .throwOnError()
  await page.goto(open(appointment_id))

  const label = await button(page, /^Pay \$/).innerText()
  // The amount is read from the label and turned into cents: "Pay $19.99" gives 19.99, and times
  // 100 that is 1998.9999999999998, hence the rounding to 1999.
  const due = Math.round(Number(label.replace(/[^\d.]/g, '')) * 100)
  // Two quick presses must still lead to a single payment.
  await button(page, /^Pay \$/).dblclick()
  await page.getByRole('radio', { name: /^20%/ }).click()
  // With 8450 cents due the tip is 1690 and the total 10140, which the payments tab shows as
  // "+$101.40".
  const tip = Math.round(due * 0.2)
  await button(page, 'Confirm').click()
  await payWith(page, '4000000000000002')
  const alert = page.getByRole('alertdialog')
  await expect(alert).toContainText('Your card was declined.')
  await alert.getByRole('button').click()
  // A declined card leaves no paid record, so the one found at the end comes from the second
  // attempt.
  expect(await paidFor(server, appointment_id)).toEqual([])

  await loseConfirmation(page)
  await button(page, /^Pay \$/).click()
  await page.getByRole('radio', { name: /^20%/ }).click()
  await button(page, 'Confirm').click()
  await payWith(page, '4242424242424242')
  // The page got no answer to the charge, so it has to find out for itself that the payment went
  // through.
  await expect(alert).toContainText('Your payment is confirmed!')
  await alert.getByRole('button').click()
  // The whole list is compared, so a second charge would fail here even if its amounts were the
  // same.
  expect(await paidFor(server, appointment_id)).toEqual([
    { amount: due, tip_amount: tip, total_amount: due + tip },
  ])
  await expect(page.getByText(`+$${((due + tip) / 100).toFixed(2)}`).first()).toBeVisible()
})

test('what she adds on other sheets comes to the bill that opened them', async ({ openApp, server }) => {
  const page = await openApp('/main/payments')
  const { appointment_id } = await findVisit(server)
  await page.goto(open(appointment_id))
  await button(page, 'Add Charge').click()
  await button(page, 'Select a service or package').click()
  // A double tap adds it only once.
  await page.getByRole('radio', { name: 'Silk Press' }).dblclick()
  await expect(button(page, 'Remove Silk Press')).toHaveCount(1)
  await button(page, 'Add a Discount').click()
  await page.getByRole('radio', { name: '10%', exact: true }).click()
  await button(page, 'Apply Discount').click()
  await expect(page.getByText('Discount (10%)')).toBeVisible()
  // The discount was chosen on another sheet, and the charge added before it must still be there
  // on return, once.
  await expect(button(page, 'Remove Silk Press')).toHaveCount(1)
})

test('a visit that its deposit covers is marked as paid, unless it costs more by then', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/main/payments')
  const { appointment_id } = await findVisit(server)
  const deposit = { appointment_id, type: 'deposit' }
  // Amounts are in cents, so 100_000 is a deposit of $1000 and 100 one of $1.
  const payDeposit = (amount: number) =>
    server.from('payments').update({ amount }).match(deposit).throwOnError()
  const isPaid = async () => {
    const visit = server.from('appointments').select('paid').eq('appointment_id', appointment_id)
    return (await visit.single().throwOnError()).data.paid
  }
  await payDeposit(100_000)
  await page.goto(open(appointment_id))
  await expect(button(page, 'Mark as Paid')).toBeVisible()
  // With nothing left to pay, neither a minimum amount nor a payment method concerns her.
  await expect(page.getByText('Total must be at least')).toBeHidden()
  await expect(button(page, /^(Pay|Payment method)/)).toBeHidden()

  // The page still shows the visit as covered while the stored deposit shrinks. The press has to
  // check again before it marks anything as paid.
  await payDeposit(100)
  await button(page, 'Mark as Paid').click()
  const alert = page.getByRole('alertdialog')
  await expect(alert).toContainText('The total has changed')
  await alert.getByRole('button').click()
  await expect(button(page, /^Pay \$/)).toBeVisible()
  expect(await isPaid()).toBe(false)

  await payDeposit(100_000)
  // Loading the page again makes it start from the raised deposit.
  await page.reload()
  await button(page, 'Mark as Paid').click()
  await expect(alert).toContainText('Appointment has been marked as paid.')
  expect(await isPaid()).toBe(true)
  // Marking the visit as paid takes no money, so no payment for the appointment may be recorded.
  expect(await paidFor(server, appointment_id)).toEqual([])
})

test('a link that is paid elsewhere shows as paid at once', async ({ openApp, server, context }) => {
  const page = await openApp('/main/payments')
  const { appointment_id } = await findVisit(server)
  await page.goto(open(appointment_id))
  await button(page, /^Payment method/).click()
  await page.getByRole('radio', { name: /^Payment Link/ }).click()
  await button(page, /^Pay \$/).click()
  const link = await page.getByRole('textbox', { name: 'Payment link' }).inputValue()
  // The code and the text field must lead to the same payment, whichever the client uses.
  expect(await scan(page.getByRole('img', { name: 'QR code' }))).toBe(link)
  // The client pays in a tab of their own. Her page isn't reloaded, so it has to learn of the
  // payment by itself.
  const client = await context.newPage()
  await client.goto(link)
  await client.getByLabel('Card number').fill('4242424242424242')
  await client.getByRole('button').click()
  await expect(client.getByText('Thank you!')).toBeVisible()
  await expect(button(page, 'Paid')).toBeVisible()
  await expect(button(page, /^Pay \$/)).toBeHidden()
})

test('without the fee preference nothing can be paid, and "Try again" helps', async ({ openApp, server }) => {
  const page = await openApp('/main/payments')
  const { appointment_id } = await findVisit(server)
  const preference = '**/rest/v1/transaction_fee_preferences*'
  await page.route(preference, route => route.fulfill({ status: 500, body: '{}' }))
  await page.goto(open(appointment_id))
  await expect(page.getByText('The checkout could not be loaded')).toBeVisible()
  await expect(button(page, /^Pay/)).toBeHidden()
  // The request has to work again before the button is pressed, or the second try would fail like
  // the first.
  await page.unroute(preference)
  await button(page, 'Try again').click()
  await expect(button(page, /^Pay \$/)).toBeEnabled()

  // The preference is read again before she is paid. Meanwhile the bill can't be changed.
  let answer = () => {}
  // The function given to a promise runs at once, so 'answer' already holds the real resolver when
  // the request below starts to wait.
  const answered = new Promise<void>(resolve => (answer = resolve))
  await page.route(preference, async route => {
    await answered
    await route.continue()
  })
  await button(page, /^Pay \$/).click()
  // The request is being held back, so this sees the button in the middle of the check and doesn't
  // depend on timing.
  await expect(button(page, /^Pay \$/)).toBeDisabled()
  answer()
  await expect(button(page, 'No Tip')).toBeVisible()
  // On a small screen the button must be visible in full, which is what a ratio of 1 asks for.
  await page.setViewportSize({ width: 360, height: 640 })
  await expect(button(page, 'Confirm')).toBeInViewport({ ratio: 1 })
})

async function expectOneFringeTrim(server: ServerClient) {
  // The search goes by the name of the charge alone, whoever the client is, so a second record
  // would make the list too long. $12.50 is stored as 1250.
  const payments = server.from('payments').select('total_amount').eq('name', 'Fringe trim')
  expect((await payments.throwOnError()).data).toEqual([{ total_amount: 1250 }])
}

test('a walk-in pays once, and what was typed outlives a declined card', async ({ openApp, server }) => {
  const page = await openApp('/main/payment/quick-pay')
  await button(page, 'Select a client').click()
  await page.getByRole('radio', { name: /^Abigail/ }).click()
  await page.getByLabel('Charge Name').fill('Fringe trim')
  await page.getByLabel('Amount ($)').fill('12,50')
  // Moving the focus away from the amount ends the typing there, and the message is expected after
  // that.
  await page.getByLabel('Charge Name').focus()
  await expect(page.getByText('Please enter a valid amount')).toBeVisible()
  // The comma isn't read as a decimal point, so the button shows no amount and its name is just
  // "Pay".
  await expect(button(page, 'Pay')).toBeDisabled()

  await page.getByLabel('Amount ($)').fill('12.5')
  await button(page, 'Pay $12.50').click()
  await button(page, 'No Tip').click()
  await payWith(page, '4000000000009995')
  const alert = page.getByRole('alertdialog')
  await expect(alert).toContainText('insufficient funds')
  await alert.getByRole('button').click()
  // The form keeps its contents after a declined card, so the next attempts below don't fill it in
  // again.
  await expect(page.getByLabel('Charge Name')).toHaveValue('Fringe trim')

  const logIn = { contentType: 'text/html', body: '<h1>Log in to our Wi-Fi</h1>' }
  // The page gets a web page with a good status in place of the server's answer. The request never
  // reaches the server, so nothing is charged, but the page can't know that. It happens once, and
  // the next request goes through.
  await page.route('**/sim/stripe/confirm', route => route.fulfill(logIn), { times: 1 })
  await button(page, 'Pay $12.50').click()
  await button(page, 'No Tip').click()
  await payWith(page, '4242424242424242')
  await expect(alert).toContainText('may or may not have gone through')
  await alert.getByRole('button').click()

  await loseConfirmation(page)
  // This third attempt is the first that charges the card. Its answer is lost and the button is
  // pressed twice, yet one record must come of it.
  await button(page, 'Pay $12.50').dblclick()
  await button(page, 'No Tip').click()
  await payWith(page, '4242424242424242')
  await expect(alert).toContainText('Your payment is confirmed!')
  await expectOneFringeTrim(server)
})

test('until a card is charged she can start no other payment, even if she goes back', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/main/payments')
  await button(page, 'Quick pay').click()
  await button(page, 'Select a client').click()
  await page.getByRole('radio', { name: /^Abigail/ }).click()
  await page.getByLabel('Charge Name').fill('Fringe trim')
  await page.getByLabel('Amount ($)').fill('12.5')
  await button(page, 'Pay $12.50').click()
  await button(page, 'No Tip').click()
  // Two seconds of delay keep the payment under way while she leaves the page.
  const slow = { path: '/sim/stripe/confirm', delay_ms: 2_000 }
  // Without this option a refused request would pass unnoticed, and the test would run without the
  // delay.
  await page.request.post('/sandbox/next', { data: slow, failOnStatusCode: true })
  await payWith(page, '4242424242424242')
  await page.goBack()
  await expect(page).toHaveURL('/main/payments')
  await expect(button(page, 'Processing...')).toBeVisible()
  // The result has to reach her on the page she went back to, as the one she paid on is closed.
  await expect(page.getByRole('alertdialog')).toContainText('Your payment is confirmed!')
  await expectOneFringeTrim(server)
})

test('the next client does not count as paid when the last payment turns out to have gone through', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/main/payment/quick-pay')
  await button(page, 'Select a client').click()
  await page.getByRole('radio', { name: /^Abigail/ }).click()
  await page.getByLabel('Charge Name').fill('Fringe trim')
  await page.getByLabel('Amount ($)').fill('12.5')
  await button(page, 'Pay $12.50').click()
  await button(page, 'No Tip').click()
  const intent = '**/sim/stripe/intent*'
  // The card sheet needs its payment intent to open, so that request is broken only after the
  // sheet is there.
  await page.getByRole('dialog', { name: 'Card payment' }).waitFor()
  await loseConfirmation(page)
  // In the first test the page could find out what became of a lost answer. Blocking this request
  // as well takes that away, so the outcome stays uncertain.
  await page.route(intent, route => route.abort())
  await payWith(page, '4242424242424242')
  const alert = page.getByRole('alertdialog')
  await expect(alert).toContainText('may or may not have gone through')
  await alert.getByRole('button').click()

  await page.unroute(intent)
  // The button bears the name of the chosen client, so this is the way to change from Abigail to
  // the next one.
  await button(page, 'Abigail Stone').click()
  await page.getByRole('radio', { name: /^Amara/ }).click()
  await page.getByLabel('Amount ($)').fill('20')
  await button(page, 'Pay $20.00').click()
  await button(page, 'No Tip').click()
  // Only now does the page learn that Abigail's payment went through. It must say so without
  // charging Amara or calling her paid.
  await expect(alert).toContainText('Nothing was charged now.')
  await expectOneFringeTrim(server)
})

test('while the link of one walk-in is open, the next one gets a link of their own', async ({
  openApp,
  context,
}) => {
  const page = await openApp('/main/payment/quick-pay')
  const linkFor = async (client: RegExp) => {
    // The first call finds no client chosen and the second finds Abigail, so the pattern allows
    // for both.
    await button(page, /^(Select a client|Abigail Stone)$/).click()
    await page.getByRole('radio', { name: client }).click()
    await button(page, /^Pay \$/).click()
    const link = await page.getByRole('textbox', { name: 'Payment link' }).inputValue()
    // Escape closes the sheet but doesn't pay the link, which is still open when the next one is
    // made.
    await page.keyboard.press('Escape')
    return link
  }
  await page.getByLabel('Charge Name').fill('Fringe trim')
  await page.getByLabel('Amount ($)').fill('12.5')
  await button(page, /^Payment method/).click()
  await page.getByRole('radio', { name: /^Payment Link/ }).click()
  // The calls run one after the other, in the order that the pattern for the client button relies
  // on.
  const links = [await linkFor(/^Abigail/), await linkFor(/^Amara/)]

  // The first link is paid before the second is opened, so the second has to stand for a payment
  // of its own.
  for (const link of links) {
    const client = await context.newPage()
    await client.goto(link)
    await client.getByLabel('Card number').fill('4242424242424242')
    await client.getByRole('button').click()
    await expect(client.getByText('Thank you!')).toBeVisible()
  }
})

test('a texted link ends once the client pays the same by card, and one for something else stays', async ({
  openApp,
  context,
  server,
}) => {
  const page = await openApp('/main/payment/quick-pay')
  // This needs a freshly loaded form, as the button reads "Select a client" only until somebody is
  // chosen.
  const fillIn = async () => {
    await button(page, 'Select a client').click()
    await page.getByRole('radio', { name: /^Abigail/ }).click()
    await page.getByLabel('Amount ($)').fill('12.5')
  }
  // The client and the amount stay as they are, so payments made on the same form differ only in
  // name and method.
  const pay = async (name: string, method: RegExp) => {
    await page.getByLabel('Charge Name').fill(name)
    await button(page, /^Payment method/).click()
    await page.getByRole('radio', { name: method }).click()
    await button(page, /^Pay \$/).click()
  }
  const makeLink = async (name: string) => {
    await pay(name, /^Payment Link/)
    const link = await page.getByRole('textbox', { name: 'Payment link' }).inputValue()
    await page.keyboard.press('Escape')
    return link
  }
  await fillIn()
  const texted = await makeLink('Fringe trim')

  // Loading the form anew drops what the page remembered of the texted link, which must end all
  // the same once the card is charged.
  await page.goto('/main/payment/quick-pay')
  await fillIn()
  // Correcting "oil" to "Oil" makes a second link on the same form, and the first one has to give
  // way to it.
  const [misspelt, oil] = [await makeLink('oil'), await makeLink('Oil')]
  await pay('Fringe trim', /^Card/)
  await button(page, 'No Tip').click()
  await payWith(page, '4242424242424242')
  await expect(page.getByRole('alertdialog')).toContainText('Your payment is confirmed!')
  const client = await context.newPage()
  // One link ends because the same charge was paid by card, the other because its name was
  // corrected.
  for (const ended of [texted, misspelt]) {
    await client.goto(ended)
    await expect(client.getByText('This link is no longer valid')).toBeVisible()
  }
  // This link is for something else at the same price and for the same client, so the card payment
  // must leave it open.
  await client.goto(oil)
  await expect(client.getByLabel('Card number')).toBeVisible()
  await expectOneFringeTrim(server)
})
