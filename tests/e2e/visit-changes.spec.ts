/*
 * Changes a visit on the server while its screens are open, and checks that they neither charge
 * nor mark anything on old facts. `openVisit` books the visit and returns `change`, which writes
 * past the app, and `payments`, which reads what was really paid. The first two tests cut the page
 * off from realtime, so it can learn of a change only from the answer to its own request. The
 * others leave realtime on and expect open screens to follow without being loaded again.
 */
import type { Page } from '@playwright/test'
import { addDays } from 'date-fns/addDays'
import { format } from 'date-fns/format'
import type { ServerClient } from '@/sandbox/data-service'
import { book } from './book'
import { expect, pushTo, test } from './test'

const modals = '/main/to-do/appointment-modals'

/**
 * Plain names must match in full, because Playwright otherwise accepts a part: 'Checkout' would
 * find 'Checkout menu' as well.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: typeof name === 'string' })

/** A silk press for $90.00 tomorrow night, which others can change while she has it open. */
async function openVisit(server: ServerClient) {
  // Both fees and the deposit are charged in the tests below, so all three are switched on.
  const policies = { noshow_enabled: true, cancellation_enabled: true, deposit_enabled: true }
  await server.from('policies').update(policies).neq('user_id', '').throwOnError()
  const id = await book(
    server,
    'Amara Okafor',
    format(addDays(new Date(), 1), 'yyyy-MM-dd'),
    '03:00',
    '04:00',
  )
  return {
    id,
    // The request goes out only when the result is awaited.
    change: (values: object) =>
      server.from('appointments').update(values).eq('appointment_id', id).throwOnError(),
    // Only what was really paid, oldest first, as pairs of type and cents: a deposit of $20.00 is
    // `['deposit', 2000]`. Tests compare the whole list, so a payment too many fails them, too.
    async payments() {
      const { data } = await server
        .from('payments')
        .select('type, amount')
        .match({ appointment_id: id, paid: true })
        .order('created_at')
        .throwOnError()
      return data.map(({ type, amount }) => [type, amount])
    },
  }
}

/**
 * Plays the client in a new tab, which shares its cookies with the page, and tells whether the
 * link could still be paid.
 */
async function payLink(page: Page, link: string) {
  const client = await page.context().newPage()
  await client.goto(link)
  // `isVisible` answers at once instead of waiting, so the text has to be there as soon as `goto`
  // returns.
  if (await client.getByText('no longer valid').isVisible()) return 'ended'
  await client.getByLabel('Card number').fill('4242424242424242')
  await client.getByRole('button').click()
  await expect(client.getByText('Thank you!')).toBeVisible()
  return 'paid'
}

test('a sheet that has heard of no change charges and marks nothing, and says why', async ({
  openApp,
  server,
  page,
}) => {
  // A handler that does nothing keeps the socket from ever reaching the server: the page believes
  // it is connected, but hears nothing. This has to be set before the app opens, since sockets
  // that exist already aren't caught.
  await page.routeWebSocket(/realtime/, () => {})
  await openApp('/main/to-do')
  // Booked after `openApp`, which would otherwise wipe it out.
  const { id, change, payments } = await openVisit(server)
  const alert = page.getByRole('alertdialog')
  for (const press of ['Charge No-Show Fee', 'Mark Without Fee']) {
    // The round before left the visit at 05:00. Each sheet has to load it at 03:00, so that the
    // move below is news to it.
    await change({ start_time: '03:00', end_time: '04:00' })
    await page.goto(`${modals}/appointment-action?appointmentId=${id}&actionType=no-show`)
    await expect(button(page, press)).toBeEnabled()
    await change({ start_time: '05:00', end_time: '06:00' })
    await button(page, press).click()
    await expect(alert).toContainText('This appointment was moved to')
    await alert.getByRole('button').click()
    // By now the sheet knows it, too.
    await expect(page.getByText('No longer due')).toBeVisible()
    await expect(button(page, press)).toBeDisabled()
  }
  expect(await payments()).toEqual([])
  const { data } = await server.from('appointments').select('status').eq('appointment_id', id).single()
  expect(data).toEqual({ status: 'active' })
})

test('if the price changes while the client chooses a tip, nothing is charged at the old one', async ({
  openApp,
  server,
  page,
}) => {
  await page.routeWebSocket(/realtime/, () => {})
  await openApp('/main/payments')
  const { id, payments } = await openVisit(server)
  await page.goto(`/main/payment/appointment-pay?appointmentId=${id}`)
  await button(page, 'Pay $90.00').click()
  await expect(button(page, 'No Tip')).toBeVisible()
  // The tip is being chosen for a sum of $90.00, and without realtime the page can't know that it
  // no longer holds.
  await server.from('appointment_services').update({ price: 50 }).eq('appointment_id', id).throwOnError()
  await button(page, 'No Tip').click()
  const alert = page.getByRole('alertdialog')
  await expect(alert).toContainText('This appointment has changed in the meantime.')
  await alert.getByRole('button').click()
  await expect(button(page, 'Pay $50.00')).toBeVisible()
  expect(await payments()).toEqual([])
})

test('a link ends when more is booked, and every screen then names the same sum', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/main/payments')
  // Called for its wait alone: the test goes on only when a push token is stored.
  await pushTo(page, server)
  const { id, payments } = await openVisit(server)
  await page.goto(`/main/payment/appointment-pay?appointmentId=${id}`)
  await button(page, /^Payment method/).click()
  await page.getByRole('radio', { name: /^Payment Link/ }).click()
  await button(page, 'Pay $90.00').click()
  const field = page.getByRole('textbox', { name: 'Payment link' })
  // Kept now, because the field disappears as soon as the sum changes.
  const first = await field.inputValue()

  const { data: addOn } = await server.from('add_ons').select('id').limit(1).single().throwOnError()
  // None of her other payments comes to this sum.
  const line = { appointment_id: id, add_on_id: addOn.id, price_cents: 1307 }
  await server.from('appointment_add_ons').insert(line).throwOnError()
  // The add-on is priced in cents, the visit in dollars: 90.00 + 13.07 = 103.07.
  await server.from('appointments').update({ price: 103.07 }).eq('appointment_id', id).throwOnError()
  await expect(field).toBeHidden()
  expect(await payLink(page, first)).toBe('ended')
  await button(page, 'Pay $103.07').click()
  const second = await field.inputValue()

  const tab = await page.context().newPage()
  await tab.goto('/main/payments')
  await expect(tab.getByText('Recent Transactions')).toBeVisible()
  // Checked only when the list is on screen, since `toBeHidden` also passes on a page that is
  // still empty. The sum must then appear without loading the tab again.
  await expect(tab.getByText('+$103.07')).toBeHidden()
  expect(await payLink(page, second)).toBe('paid')
  await expect(tab.getByText('+$103.07')).toBeVisible()
  await expect(button(page, 'Paid')).toBeVisible()
  expect(await payments()).toEqual([['appointment', 10_307]])
  await tab.goto(`/main/dashboard/appointments/appointment-details?appointmentId=${id}`)
  await expect(tab.getByText('Total Paid$103.07')).toBeVisible()
})

test('a visit that is cancelled while she looks has no checkout, but one fee, and she keeps the deposit', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/main/to-do')
  const { id, change, payments } = await openVisit(server)
  await page.goto(`${modals}/appointment-action?appointmentId=${id}`)
  await button(page, 'Charge Deposit').click()
  const alert = page.getByRole('alertdialog')
  await expect(alert).toContainText('A $20.00 deposit has been charged.')
  await alert.getByRole('button').click()

  await page.goto(`${modals}/appointment-cancel?appointmentId=${id}`)
  await expect(page.getByText("The client has paid $20.00. Cancelling doesn't pay it back.")).toBeVisible()
  // A second tab, so that one change is seen to reach two open screens.
  const details = await page.context().newPage()
  await details.goto(`${modals}/appointment-details?appointmentId=${id}`)
  await expect(button(details, 'Checkout')).toBeVisible()
  await change({ status: 'cancelled', status_step: 'cancelled' })
  await expect(page.getByText('This appointment has already been cancelled.')).toBeVisible()
  await expect(button(details, 'Checkout')).toBeHidden()
  await page.goto(`/main/payment/appointment-pay?appointmentId=${id}`)
  await expect(page.getByText('There is nothing to pay here.')).toBeVisible()

  await button(details, 'Checkout menu').click()
  await expect(button(details, 'Request Deposit')).toBeHidden()
  await details.keyboard.press('Escape')
  // The visit is cancelled already, but its late fee can still be charged. After that, the sheet
  // for a no-show must refuse a second one.
  await details.goto(`${modals}/appointment-action?appointmentId=${id}&actionType=late-cancellation`)
  await button(details, 'Charge Fee').click()
  await expect(details.getByRole('alertdialog')).toContainText('marked as a late cancellation')
  await page.goto(`${modals}/appointment-action?appointmentId=${id}&actionType=no-show`)
  await expect(page.getByText('has already been charged a late cancellation fee')).toBeVisible()
  // The deposit stays beside the fee, and $45.00 is half of the $90.00.
  expect(await payments()).toEqual([
    ['deposit', 2000],
    ['late-cancellation', 4500],
  ])
})

test('the late cancellation of a visit paid with credits frees the hour and keeps them', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/main/to-do')
  const { id, change } = await openVisit(server)
  // Read before the credits are spent, for the comparison at the end.
  const { data: plan } = await server
    .from('membership_credit_balance')
    .select('subscription_id, balance')
    .limit(1)
    .single()
    .throwOnError()
  const spent = { subscription_id: plan.subscription_id, appointment_id: id, delta: -90 }
  await server
    .from('membership_credit_ledger')
    .insert({ ...spent, reason: 'service_redeem' })
    .throwOnError()
  const alert = page.getByRole('alertdialog')
  // Stops at the open menu, because the second time its items are checked before one is chosen.
  const markLate = async () => {
    await page.goto(`${modals}/appointment-details?appointmentId=${id}`)
    await button(page, 'Checkout menu').click()
  }
  // Tomorrow at 03:00 is some 3 to 27 hours away, depending on when the test runs, and so within
  // this period at any time of day.
  await server.from('policies').update({ cancellation_time_period: 48 }).neq('user_id', '').throwOnError()

  // Paid while the sheet is open.
  await markLate()
  await page.getByRole('menuitem', { name: 'Late Cancellation' }).click()
  // Enabled first, so that it is the payment that is seen to disable it.
  await expect(button(page, 'Mark Without Fee')).toBeEnabled()
  await change({ paid: true })
  await expect(page.getByText('This appointment has already been paid.')).toBeVisible()
  await expect(button(page, 'Mark Without Fee')).toBeDisabled()

  await markLate()
  // A list also checks number and order: these two items and no others.
  await expect(page.getByRole('menuitem')).toHaveText([/No-Show/, /Late Cancellation/])
  await page.getByRole('menuitem', { name: 'Late Cancellation' }).click()
  await expect(page.getByText('credits included, stays with you')).toBeVisible()
  await expect(button(page, 'Charge Fee')).toBeHidden()
  await button(page, 'Mark Without Fee').click()
  await expect(alert).toContainText('marked as a late cancellation')
  await alert.getByRole('button').click()

  const { data: visit } = await server
    .from('appointments')
    .select('status, paid')
    .eq('appointment_id', id)
    .single()
    .throwOnError()
  expect(visit).toEqual({ status: 'cancelled', paid: true })
  const { data: now } = await server
    .from('membership_credit_balance')
    .select('balance')
    .eq('subscription_id', plan.subscription_id)
    .single()
    .throwOnError()
  expect(now.balance).toBe(plan.balance)
})
