/*
 * Takes test payments from the payment settings and compares what she is told with what the server
 * has recorded. `plan` arranges how the next confirmation is answered and has to come before
 * `startTestPayment`. `countPayments` then shows whether the card was charged once, or not at all.
 */
import type { Page } from '@playwright/test'
import type { ServerClient } from '@/sandbox/data-service'
import { expect, test } from './test'

/**
 * Starts a test payment from her settings, as if she had seen the slides before. The cents of the amount decide what
 * the card does.
 */
async function startTestPayment(page: Page, dollars: string) {
  await page.getByRole('switch', { name: 'Enable Tap to Pay on iPhone' }).click()
  await page.getByRole('button', { name: 'Advanced Options' }).click()
  await page.getByLabel('Amount ($)').fill(dollars)
  // Has to be stored before the press below, or the slides would come before the payment.
  await page.evaluate(() => localStorage.setItem('hasSeenTapToPayEducation', 'true'))
  await page.getByRole('button', { name: 'Process Test Payment' }).click()
}

/**
 * `failOnStatusCode` stops the test here if the sandbox refuses the plan, instead of letting the
 * payment run as usual.
 */
const plan = (page: Page, answer: object) =>
  page.request.post('/sandbox/next', {
    data: { path: '/sim/stripe/confirm', ...answer },
    failOnStatusCode: true,
  })

const countPayments = async (server: ServerClient) => {
  const { data } = await server.from('payments').select('id').eq('name', 'Test Payment').throwOnError()
  return data.length
}

test('a charge whose answer is lost is reported as done, and made once', async ({ openApp, server }) => {
  const page = await openApp('/main/payment/settings')
  // The charge goes through but its answer gets lost, so the app has to find out the result
  // without charging again.
  await plan(page, { drop: true })
  await startTestPayment(page, '1')
  await expect(page.getByText('$1.10 has been successfully charged.')).toBeVisible()
  expect(await countPayments(server)).toBe(1)
})

test('a declined card is tried once more, and then she reads why', async ({ openApp, server }) => {
  const page = await openApp('/main/payment/settings')
  await startTestPayment(page, '0.91')
  await expect(page.getByText('Reconnecting Tap to Pay')).toBeVisible()
  await expect(page.getByText('Your card was declined.')).toBeVisible()
  // Neither the first attempt nor the second may leave a payment behind.
  expect(await countPayments(server)).toBe(0)
})

test('a test payment that no card can be charged is refused at once', async ({ openApp }) => {
  const page = await openApp('/main/payment/settings')
  // The total is more than the amount typed, as 1 becomes $1.10, but for 0.41 it still stays below
  // $0.50.
  await startTestPayment(page, '0.41')
  const alert = page.getByRole('alertdialog', { name: 'Amount Too Low' })
  await expect(alert).toContainText('Total must be at least $0.50 to process.')
})

test('if she closes the sheet during a charge, she is told how it ended', async ({ openApp, server }) => {
  const page = await openApp('/main/payment/settings')
  // The five seconds leave time to close the sheet and press again while the charge is running.
  await plan(page, { drop: true, delay_ms: 5_000 })
  await startTestPayment(page, '1')
  await expect(page.getByText('Charging the Card')).toBeVisible()
  await page.goBack()
  // Until then, no other card is charged.
  await page.getByRole('button', { name: 'Process Test Payment' }).click()
  await expect(page.getByText('Another card is still being charged.')).toBeVisible()
  await expect(page.getByRole('alertdialog')).toContainText('$1.10 has been successfully charged.')
  // Neither the lost answer nor the second press may have added a payment.
  expect(await countPayments(server)).toBe(1)
})
