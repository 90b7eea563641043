/*
 * Walks through the wizard that sets up payments, from the price through the kind of account and
 * the company to Stripe's form in a frame and the identity check in a popup. Most tests first open
 * `/parts`, change her rows through `server`, and only then go to the page under test, so that it
 * loads the prepared state. Failures are staged with `page.route` and `loseAnswer`, and lifted
 * again before she retries. What the app may claim is checked against two tables:
 * `stripe_accounts` for the account, and `users` for her identity.
 */
import type { Page, Route } from '@playwright/test'
import type { ServerClient } from '@/sandbox/data-service'
import { expect, loseAnswer, test } from './test'

const wizard = '/main/dashboard/setup/setup-payments'

/**
 * A string has to match the whole name, so "Next" doesn't also find "Next steps"; a pattern
 * decides for itself what it matches.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: typeof name === 'string' })

/** Waits until the next press no longer counts as part of the last one. */
const rest = (page: Page) => page.waitForTimeout(500)

/** Deletes everything that Stripe knows about her, so that she starts from the beginning. */
async function forgetStripe(server: ServerClient) {
  // The deleted rows are returned, and her id is taken from them. That is why the account has to
  // go before `users` is updated.
  const { data } = await server.from('stripe_accounts').delete().neq('user_id', '').select().throwOnError()
  const user_id = data[0]?.user_id ?? ''
  await server
    .from('users')
    .update({ stripe_enabled: false, stripe_identity: false, stripe_identity_status: null })
    .eq('user_id', user_id)
    .throwOnError()
  return user_id
}

/**
 * Presses the button inside Stripe's frame whose name says how the form should end, such as
 * "Finish" or "Leave unfinished".
 */
const chooseInFrame = (page: Page, end: string) =>
  page.frameLocator('iframe[title=Stripe]').getByRole('button', { name: end, exact: true }).click()

async function verify(page: Page, end: string | RegExp) {
  // The wait for the popup starts before the click, since a popup that opened first would be
  // missed. The wizard has to show "Start verification" by then.
  const opening = page.waitForEvent('popup')
  await button(page, 'Start verification').click()
  await button(await opening, end).click()
}

test('an account left half-way is finished later, and only then is she ready', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/parts')
  await forgetStripe(server)
  await page.goto(wizard)
  await expect(page.getByText('3.5% + 35¢')).toBeVisible()
  // A double press must move one step, not two: the choice of "Business" on the next step has to
  // be there still.
  await button(page, 'Next').dblclick()
  await page.getByRole('radio', { name: /^Business/ }).click()
  await rest(page)
  await button(page, 'Next').click()
  await expect(page.getByText('Tell us about your company')).toBeVisible()
  await page.getByLabel('Business Name').fill('Maya Studio')
  await page.getByLabel('Service Description').fill('Hair')

  // The account is created, but the app never learns of it.
  await loseAnswer(page, '/stripe/createAccount')
  await rest(page)
  await button(page, 'Next').dblclick()
  const alert = page.getByRole('alertdialog')
  await expect(alert).toContainText('Please refresh the app and try again.')
  await alert.getByRole('button', { name: 'OK' }).click()
  await expect(page.getByLabel('Business Name')).toHaveValue('Maya Studio')
  await rest(page)
  // The account exists by now although its answer was lost. Pressing "Next" again must lead on to
  // Stripe's form instead of failing or creating a second account.
  await button(page, 'Next').click()
  await chooseInFrame(page, 'Leave unfinished')

  // Takes up the form again from the step "Finish setting up payments" and ends it as told. It
  // waits for that step first, so it also proves that the wizard came back to it.
  const finish = async (end: string) => {
    await expect(page.getByText('Finish setting up payments')).toBeVisible()
    await rest(page)
    await button(page, 'Next').click()
    await chooseInFrame(page, end)
  }
  const closed = 'Stripe has closed this account. Please write to support.'
  const refuse = (route: Route) => route.fulfill({ status: 500, json: { error: closed } })
  // `times: 1` refuses a single request for the link. The wizard must show the server's own words,
  // and the same button works on the next press, in `finish`.
  await page.route('**/stripe/createAccountLink', refuse, { times: 1 })
  await expect(page.getByText('Finish setting up payments')).toBeVisible()
  await rest(page)
  await button(page, 'Next').click()
  await expect(alert).toContainText(closed)
  await alert.getByRole('button', { name: 'OK' }).click()
  // With the form complete but payouts still off, the wizard goes on to the identity check. After
  // that it must come back to the form rather than call her ready.
  await finish('Finish, payouts still off')
  // This check ends in a refusal. The wizard has to put the reason into words she can act on, and
  // let her start again.
  await verify(page, /document_expired/)
  await expect(page.getByText('Action needed')).toBeVisible()
  await expect(page.getByText('Use a current, valid government-issued ID.')).toBeVisible()
  await expect(button(page, 'Start verification')).toBeEnabled()
  await rest(page)
  await verify(page, 'Verified')
  await finish('Finish')
  await expect(page.getByText('Payments ready')).toBeVisible()
  const { data } = await server.from('stripe_accounts').select('payouts_enabled').throwOnError()
  // Comparing the whole list also proves that there is one account: a second one, made after the
  // lost answer, would add a row.
  expect(data).toEqual([{ payouts_enabled: true }])
})

test('the payments tab believes the wizard that she is ready', async ({ openApp, server }) => {
  const page = await openApp('/parts')
  // Only the flag in `users` is turned off; her account stays as it was. The wizard therefore
  // finds her ready at once, and the tab must stop offering the setup after "Finish", although it
  // started from the old flag.
  await server.from('users').update({ stripe_enabled: false }).neq('user_id', '').throwOnError()
  await page.goto('/main/payments')
  await button(page, 'Set Up Payments').click()
  await expect(page.getByText('Payments ready')).toBeVisible()
  await rest(page)
  await button(page, 'Finish').click()
  await expect(page).toHaveURL('/main/payments')
  await expect(button(page, 'Set Up Payments')).toBeHidden()
})

test('she may prove who she is later', async ({ openApp, server }) => {
  const page = await openApp('/parts')
  await forgetStripe(server)
  await page.goto(`${wizard}?startAt=identity`)
  // Skipping is stored with a PATCH to `users`. Only that is cut off, while reads go through, so
  // the page itself still loads.
  await page.route('**/rest/v1/users*', route =>
    route.request().method() === 'PATCH' ? route.abort() : route.continue(),
  )
  await button(page, 'Skip').click()
  const alert = page.getByRole('alertdialog')
  await expect(alert).toContainText('Unable to update tutorial status.')
  await alert.getByRole('button', { name: 'OK' }).click()
  // Lifts the block, so that the second "Skip" can be stored.
  await page.unrouteAll()
  await rest(page)
  await button(page, 'Skip').click()
  await expect(page.getByText('Verify your identity to unlock payments.')).toBeVisible()
  // Payments aren't promised while the app can't tell whether she may take them.
  await page.route(/users.*stripe_identity_status/, route => route.abort())
  await page.reload()
  await expect(page.getByText('ready to accept bookings. Here are')).toBeVisible()
  await page.unrouteAll()
  await page.goto('/main/dashboard/setup')
  await expect(button(page, 'Set up payments, Skipped')).toBeVisible()
  await page.goto('/main/dashboard')
  await expect(button(page, /^Next steps/)).toBeVisible()
})

test('a verified identity without an account does not end the setup, nor does a failed read', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/parts')
  const user_id = await forgetStripe(server)
  await page.goto(`${wizard}?startAt=identity`)
  await expect(page.getByText('Identity verification not started yet.')).toBeVisible()
  // Her identity now counts as verified, but `forgetStripe` has deleted the account, so she still
  // can't take payments.
  await server
    .from('users')
    .update({ stripe_identity_status: 'verified' })
    .eq('user_id', user_id)
    .throwOnError()
  // The check of her status finds the identity but can't read the account. The wizard must report
  // the failure, and must not conclude from the identity alone that she is done.
  await page.route('**/rest/v1/stripe_accounts*', route => route.abort())
  await button(page, 'Check status').click()
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click()
  await expect(page.getByText('Failed to check Stripe onboarding')).toBeVisible()
  await page.unrouteAll()
  await rest(page)
  await button(page, 'Try again').click()
  // Once the account can be read, it turns out that there is none, and the setup starts again
  // instead of ending.
  await expect(page.getByRole('heading', { name: 'Set up payments' })).toBeVisible()
  await expect(page.getByText('Payments ready')).toHaveCount(0)
})

test('if her progress cannot be read, an older answer does not count', async ({ openApp, server }) => {
  const page = await openApp('/parts')
  const { data } = await server.from('users').select('user_id').single().throwOnError()
  // Unlike `forgetStripe`, this leaves the account in place, so the wizard opens at the identity
  // check, the one step that is missing.
  const unproven = { stripe_enabled: false, stripe_identity: false, stripe_identity_status: null }
  await server.from('users').update(unproven).eq('user_id', data.user_id).throwOnError()
  await page.goto(wizard)
  await expect(page.getByText('Identity verification not started yet.')).toBeVisible()
  // The account was read when the wizard opened. From here on reading it fails, and that earlier
  // answer must not be used to call her ready after the popup.
  await page.route('**/rest/v1/stripe_accounts*', route => route.abort())
  await verify(page, 'Verified')
  await expect(page.getByText('Failed to check Stripe onboarding')).toBeVisible()
  await page.unrouteAll()
  await button(page, 'Try again').click()
  await expect(page.getByText('Payments ready')).toBeVisible()
})

test('a skip that is stored after she has left opens nothing', async ({ openApp, server }) => {
  const page = await openApp('/parts')
  await forgetStripe(server)
  await page.goto(`${wizard}?startAt=identity`)
  // `store` is replaced by the promise's own `resolve`, which runs at once, so calling `store()`
  // later lets the held PATCH go. Other requests to `users` pass without waiting.
  let store = () => {}
  const mayStore = new Promise<void>(resolve => {
    store = resolve
  })
  await page.route('**/rest/v1/users*', async route => {
    if (route.request().method() === 'PATCH') await mayStore
    await route.continue()
  })
  await button(page, 'Skip').click()
  await expect(page.getByRole('progressbar', { name: 'Loading' })).toBeVisible()
  // She leaves while the skip is still on its way, as the loading sign has just shown.
  await button(page, 'Back').click()
  const guide = page.getByText("Let's set up your business")
  await expect(guide).toBeVisible()
  // The wait starts before `store()` releases the request, or the answer could be back before
  // anyone listens for it.
  const stored = page.waitForResponse(response => response.request().method() === 'PATCH')
  store()
  await stored
  // Gives a late change of page time to happen; otherwise the guide would still be visible simply
  // because it was checked too early.
  await rest(page)
  await expect(guide).toBeVisible()
})

test('"Back" leads to the dashboard that she came from', async ({ openApp, server }) => {
  const page = await openApp('/parts')
  await forgetStripe(server)
  await page.goto('/main/dashboard')
  await page.getByRole('tab', { name: 'Payments' }).click()
  await button(page, 'Set Up Payments').click()
  await expect(page.getByText('3.5% + 35¢')).toBeVisible()
  await rest(page)
  await button(page, 'Back').last().click()
  await expect(page.getByText('Business Tools')).toBeVisible()
  // A count of one shows that she is back on the same dashboard, and that no second one was opened
  // on top of it.
  await expect(page.getByText('Business Tools')).toHaveCount(1)
})

test('an account that Stripe restricts later has a way back, and can switch off what it charges', async ({
  openApp,
  server,
}) => {
  const page = await openApp('/parts')
  // The account stays, but may no longer take charges. "Quick pay" is therefore disabled, and the
  // button that finishes the setup leads to the wizard.
  await server.from('stripe_accounts').update({ charges_enabled: false }).neq('user_id', '').throwOnError()
  await page.goto('/main/payments')
  await expect(page.getByRole('button', { name: 'Quick pay', exact: true })).toBeDisabled()
  await page.getByRole('button', { name: /^Finish Setting Up Payments/ }).click()
  await expect(page).toHaveURL(wizard)

  await page.goto('/main/dashboard/customize-profile/policies')
  const policy = page.getByRole('switch', { name: 'Cancellation protection' })
  await expect(policy).toBeChecked()
  // While charges are off, a policy that costs clients money can be switched off but not on again:
  // after the click the switch is disabled. Saving must still work in that state.
  await policy.click()
  await expect(policy).not.toBeChecked()
  await expect(policy).toBeDisabled()
  await button(page, 'Save').click()
  await expect(page.getByRole('alertdialog')).toContainText('Business policies saved successfully')
})
