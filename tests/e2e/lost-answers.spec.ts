/*
 * Plays the same accident through several ways of paying by card: the charge reaches the server,
 * but the browser never gets the answer and can't ask for it either. A table supplies the page,
 * the steps up to the charge, the sentence expected in the end and a query that counts the stored
 * payments. The loop at the bottom makes one test of each entry: it pays, tries again while the
 * outcome is unknown, then lets the questions through and opens a new window, which has to report
 * the first payment.
 */
import type { Page } from '@playwright/test'
import type { ServerClient } from '@/sandbox/data-service'
import { expect, test } from './test'

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: typeof name === 'string' })

/**
 * The search for the Pay button stays inside the sheet, so that a button of the page whose name
 * also begins with Pay, such as "Pay $12.50", can't be pressed instead.
 */
async function typeCard(page: Page) {
  const sheet = page.getByRole('dialog', { name: 'Card payment' })
  await sheet.getByLabel('Card number').fill('4242424242424242')
  await sheet.getByRole('button', { name: /^Pay/ }).click()
}

type Case = {
  path: string
  fillIn(page: Page): Promise<void>
  /** Whatever follows until the money moves. */
  confirm?(page: Page): Promise<void>
  /** What she reads once it is known. */
  found: string
  count(server: ServerClient): Promise<number>
}

/**
 * Only paid rows count, so an unpaid one left by the second try wouldn't matter.
 */
const countPayments = async (server: ServerClient, name: string) =>
  (await server.from('payments').select('id').match({ name, paid: true }).throwOnError()).data.length

const cases: Record<string, Case> = {
  'a walk-in': {
    path: '/main/payment/quick-pay',
    async fillIn(page) {
      await button(page, 'Select a client').click()
      await page.getByRole('radio', { name: /^Abigail/ }).click()
      await page.getByLabel('Charge Name').fill('Fringe trim')
      await page.getByLabel('Amount ($)').fill('12.5')
      await button(page, 'Pay $12.50').click()
      await button(page, 'No Tip').click()
    },
    confirm: typeCard,
    found: 'A client’s card payment of $12.50 went through',
    count: server => countPayments(server, 'Fringe trim'),
  },
  'a card held to the phone': {
    path: '/main/payment/settings',
    async fillIn(page) {
      const setting = page.getByRole('switch', { name: 'Enable Tap to Pay on iPhone' })
      await setting.waitFor()
      // Whether it is on already shows a moment later.
      await page.waitForTimeout(500)
      // A press toggles the switch, and `fillIn` runs twice in a test, so it is pressed only while
      // it is off.
      if (!(await setting.isChecked())) await setting.click()
      await button(page, 'Advanced Options').click()
      await page.evaluate(() => localStorage.setItem('hasSeenTapToPayEducation', 'true'))
      // This press leads to the charge without a card form, which is why this case has no
      // `confirm`.
      await button(page, 'Process Test Payment').click()
    },
    found: 'A client’s card payment of $1.10 went through',
    count: server => countPayments(server, 'Test Payment'),
  },
  texts: {
    path: '/main/dashboard/customize-profile/text-balance/reload-modal',
    fillIn: page => button(page, 'Confirm').click(),
    confirm: typeCard,
    found: 'Your payment of $10.00 for texts went through',
    async count(server) {
      // The amount is stored in cents: 1000 is the $10.00 of the message.
      const reloads = { transaction_type: 'reload', amount: 1000 }
      return (await server.from('balance_transactions').select('id').match(reloads).throwOnError()).data
        .length
    },
  },
}

for (const [name, { path, fillIn, confirm, found, count }] of Object.entries(cases)) {
  test(`when every answer about ${name} is lost, even a new window tells her, and she pays once`, async ({
    openApp,
    server,
    context,
  }) => {
    const page = await openApp(path)
    // The card is charged, but from then on Stripe can't be asked about it.
    let isLost = false
    // `route.fetch()` lets the server charge the card, and `abort()` then drops its answer. The
    // flag is set between the two, so that the first question after the failure is already lost.
    await context.route('**/sim/stripe/confirm', async route => {
      await route.fetch()
      isLost = true
      await route.abort()
    })
    await context.route('**/sim/stripe/intent*', route => (isLost ? route.abort() : route.fallback()))
    await fillIn(page)
    await confirm?.(page)
    await expect(page.getByText('this may or may not have gone through')).toBeVisible()

    // Loading the page anew clears its memory. The second try has to stop before `confirm`, so no
    // card is entered again.
    await page.goto(path)
    await fillIn(page)
    await expect(page.getByText('We still don’t know whether your last payment went through')).toBeVisible()

    // Both routes belong to the context and apply to the new window too, so the questions must be
    // let through before it opens.
    isLost = false
    await page.close()
    const later = await context.newPage()
    await later.goto(path)
    await expect(later.getByRole('alertdialog')).toContainText(found)
    expect(await count(server)).toBe(1)
  })
}
