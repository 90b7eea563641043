/*
 * Checks what a user can do to her own account: log out, change her picture, password or phone
 * number, and delete everything. Most tests open the settings, arrange a fault or an aged sign-in
 * through the `/sandbox` calls, act through the small helpers at the top, and then compare the
 * page with the stored rows and the browser's storage. A fault hits the next call to its path, so
 * it has to be set just before the step that it is meant for. Tests about several devices give
 * each its own browser context, while a second window in the same context shares the sign-in and
 * the storage.
 */
import type { Page, Route } from '@playwright/test'
import { demonstrationEmail, demonstrationPassword } from '@/sandbox/seeds/studio'
import { expect, loseAnswer, openInApp, test } from './test'

const settings = '/main/dashboard/settings'
/** With or without the name of its route group. */
const intro = /\/intro$/

/**
 * Takes the last button of that name in the document, because a name can occur twice. "Log Out"
 * and "Delete Account", for example, lead to a further step on top of the settings.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()

/** Waits for the half second in which a button ignores a second press. */
const rest = (page: Page) => page.waitForTimeout(500)

/**
 * Also closes the alert, so it can be called once for each alert, and the page beneath can be used
 * again afterwards.
 */
async function expectAlert(page: Page, message: string) {
  await expect(page.getByRole('alertdialog')).toContainText(message)
  await press(page, 'OK')
}

/** Makes the next call to a path fail. */
const refuse = (page: Page, path: string) =>
  page.request.post('/sandbox/next', { data: { path, status: 500, body: { message: 'No' } } })

/** Moves the clock on until she has to prove again who she is before important changes. */
const letSignInAge = (page: Page) => page.request.post('/sandbox/clock', { data: { advance_minutes: 30 } })

/** The code for all test addresses and test numbers. */
const code = '424242'

/**
 * Copies the entries into a plain object, which can be handed over from the page and compared with
 * `{}`.
 */
const stored = (page: Page) => page.evaluate(() => ({ ...localStorage }))

test('the hub shows what there is, and lights up the group that she came for', async ({ openApp }) => {
  const page = await openApp('/main/dashboard/customize-profile?section=profile')
  const title = page.getByRole('heading', { name: 'Profile', exact: true })
  await expect(title).toBeVisible()
  await expect(page.getByRole('button', { name: 'Services, List your services' })).toBeVisible()

  const color = () => title.evaluate(element => getComputedStyle(element).color)
  const usual = await color()
  // The highlight is short, so the color is read every 100 ms; the usual intervals grow longer and
  // could step over it. The second poll makes sure that it fades again.
  await expect.poll(color, { intervals: [100] }).not.toBe(usual)
  await expect.poll(color).toBe(usual)
})

test('a log-out leaves nothing of hers behind, even if the sign-in service fails', async ({
  openApp,
  server,
}) => {
  const page = await openApp(settings)
  const tokens = async () => (await server.from('push_tokens').select('token').throwOnError()).data
  // Her phone must be registered for messages first. Otherwise the empty list after the log-out
  // would prove nothing.
  await expect.poll(tokens).toHaveLength(1)

  const otherWindow = await page.context().newPage()
  await otherWindow.goto('/')
  await expect(otherWindow.getByText('Business Tools')).toBeVisible()
  // The sign-in service refuses to end the session, yet everything below must still be cleared.
  await refuse(page, '/sim/clerk/session/end')
  await press(page, 'Log Out')
  await press(page, 'Log Out')
  await expect(page).toHaveURL(intro)
  // Nobody touches the second window. It has to follow by itself, and without an alert.
  await expect(otherWindow).toHaveURL(intro)
  await expect(otherWindow.getByRole('alertdialog')).toBeHidden()
  await otherWindow.close()
  // The address can change before the storage is empty, so this is polled.
  await expect.poll(() => stored(page)).toEqual({})
  expect(await tokens()).toEqual([])
  // Opening a page inside the app directly must not bring the old session back.
  await page.goto(settings)
  await expect(page).toHaveURL(intro)

  // Somebody else now signs in with the same browser. Her storage must not contain the name of the
  // user before her.
  await page.request.post('/sandbox/session', { data: { email: 'new@example.com' } })
  await page.goto(settings)
  await expect(page).toHaveURL(/\/profile-info$/)
  expect(JSON.stringify(await stored(page))).not.toMatch(/Maya/)
})

test('a new picture shows once it is saved', async ({ openApp }) => {
  const page = await openApp(settings)
  const picture = page.getByRole('button', { name: 'Change profile picture' })
  // The last picture stays below the new one until that has loaded.
  const expectPicture = (file: RegExp) => expect(picture.locator('img').last()).toHaveAttribute('src', file)
  const pick = async () => {
    // The wait starts before the click, since the chooser may open at once.
    const chooser = page.waitForEvent('filechooser')
    await picture.click()
    await (await chooser).setFiles('assets/images/splash.png')
  }
  await expectPicture(/maya\.png$/)
  // Storing the address of the new picture fails, so the page must go back to the old one, which
  // is still what the account holds.
  await refuse(page, '/rest/v1/users')
  await pick()
  await expectAlert(page, 'Error updating avatar URL')
  await expectPicture(/maya\.png$/)
  await rest(page)
  // This time the change is stored and only the answer is lost. The alert can't promise anything,
  // but the picture shown must be the one now stored.
  await loseAnswer(page, '/rest/v1/users')
  await pick()
  await expectAlert(page, 'may or may not have gone through')
  await expectPicture(/avatars\/user_\w+\/\d+\.png$/)
})

test('a new password needs the old one, and a fresh sign-in', async ({ openApp }) => {
  const page = await openApp(settings)
  const fill = (current: string) => page.getByLabel('Current Password').fill(current)
  const choose = async (password: string) => {
    await page.getByLabel('New Password', { exact: true }).fill(password)
    await page.getByLabel('Confirm New Password').fill(password)
  }
  await press(page, 'Change Password')
  await fill('something else')
  await choose('a better password')
  await press(page, 'Done')
  await expectAlert(page, 'Please check your current password.')

  await fill(demonstrationPassword)
  // Six letters, two fewer than the minimum. The current password is right now, so only the length
  // can be refused.
  await choose('better')
  await rest(page)
  await press(page, 'Done')
  await expectAlert(page, 'Passwords must be 8 characters or more.')

  // The password alone is no longer enough after this: the same form now leads to a code by
  // e-mail.
  await letSignInAge(page)
  await choose('a better password')
  await rest(page)
  await press(page, 'Done')
  await expect(page.getByText(`code to ${demonstrationEmail}`)).toBeVisible()
  await press(page, 'Cancel')
  // Cancelling the code returns to the form with what she typed, and isn't reported as a failure.
  await expect(page.getByLabel('Current Password')).toHaveValue(demonstrationPassword)
  await expect(page.getByRole('alertdialog')).toBeHidden()

  await rest(page)
  await press(page, 'Done')
  const field = page.getByLabel('Code from the e-mail')
  // A wrong code is refused and the field stays. The right one is sent as soon as it is filled in,
  // without a button.
  await field.fill('111111')
  await expect(page.getByText('Incorrect code')).toBeVisible()
  await field.fill(code)
  await expectAlert(page, 'Password updated successfully')

  await press(page, 'Change Password')
  await expect(page.getByLabel('Current Password')).toHaveValue('')
  // Uses the password set a moment ago as the current one, which also proves that the first change
  // took effect.
  await fill('a better password')
  await choose('the best password')
  await loseAnswer(page, '/me/password')
  // The focus is still in the last field filled, so Enter sends the form.
  await page.keyboard.press('Enter')
  await expectAlert(page, 'may or may not have been changed')
  // Asks the sign-in service directly, because the page itself can't know whether the change went
  // through.
  const signIn = await page.request.post('/sim/clerk/sign-in', {
    data: { identifier: demonstrationEmail, password: 'the best password' },
  })
  expect(await signIn.json()).toMatchObject({ status: 'complete' })

  // After a lost answer, a browser may repeat the request by itself.
  const askTwice = async (route: Route) => {
    await route.fetch()
    await route.continue()
  }
  await page.route('**/me/password', askTwice, { times: 1 })
  await press(page, 'Change Password')
  await fill('the best password')
  await choose('an even better one')
  await rest(page)
  await press(page, 'Done')
  await expectAlert(page, 'Password updated successfully')
})

test('a new password puts out whoever else is signed in, and her messages come to her again', async ({
  openApp,
  server,
  browser,
  baseURL,
}) => {
  const page = await openApp(settings)
  const receiver = async () =>
    (await server.from('push_tokens').select('user_id, token').throwOnError()).data[0]
  // Waits until this browser is registered, so that `hers` holds a real token to compare with
  // later.
  await expect.poll(receiver).toBeDefined()
  const hers = await receiver()

  // A context of its own has its own cookies and storage, like a second device, although the same
  // user signs in.
  const context = await browser.newContext({ baseURL })
  await context.request.post('/sandbox/session', { data: { email: demonstrationEmail } })
  const other = await context.newPage()
  await other.clock.install()
  await other.goto('/')
  await expect(other.getByText('Business Tools')).toBeVisible()
  // The latest device to start takes over as the receiver of her messages.
  await expect.poll(receiver).not.toEqual(hers)

  await press(page, 'Change Password')
  await page.getByLabel('Current Password').fill(demonstrationPassword)
  await page.getByLabel('New Password', { exact: true }).fill('a better password')
  await page.getByLabel('Confirm New Password').fill('a better password')
  await press(page, 'Done')
  await expectAlert(page, 'Password updated successfully')
  // No reload and no press: changing the password alone must bring the messages back to this
  // browser.
  await expect.poll(receiver).toEqual(hers)

  // The other browser has a token that lasts up to a minute.
  await other.clock.fastForward(60_000)
  await openInApp(other, '/main/dashboard/clients')
  await expect(other.getByRole('alertdialog', { name: 'You are signed out' })).toBeVisible()
  await expectAlert(other, 'Please sign in again.')
  await expect(other).toHaveURL(intro)
  await expect.poll(() => stored(other)).toEqual({})

  const push = { user_id: hers?.user_id, title: 'New booking request' }
  await page.request.post('/sandbox/push', { data: push, failOnStatusCode: true })
  await expect(page.locator('[data-notification]')).toContainText(push.title)
  // Checked only after the message has reached her own page, so it has been sent by then and a
  // stray copy had its chance.
  await expect(other.locator('[data-notification]')).toHaveCount(0)
  await context.close()
})

test('her phone rings again after a log-out on another, as soon as she returns to the app or starts it', async ({
  openApp,
  server,
  browser,
  baseURL,
}) => {
  const page = await openApp(settings)
  const receiver = async () => (await server.from('push_tokens').select('token').throwOnError()).data[0]
  await expect.poll(receiver).toBeDefined()
  const hers = await receiver()
  // Two ways to come back: the app is looked at again, or it starts anew. Each round begins with
  // the phone as receiver, which the last line of the round before has confirmed.
  for (const comeBack of [
    () => page.evaluate(() => document.dispatchEvent(new Event('visibilitychange'))),
    () => page.reload(),
  ]) {
    const context = await browser.newContext({ baseURL })
    await context.request.post('/sandbox/session', { data: { email: demonstrationEmail } })
    const tablet = await context.newPage()
    await tablet.goto(settings)
    await expect.poll(receiver).not.toEqual(hers)
    await press(tablet, 'Log Out')
    await press(tablet, 'Log Out')
    await expect(tablet).toHaveURL(intro)
    // The log-out removes the tablet's token but doesn't hand the messages back. That happens only
    // once the phone is used again.
    expect(await receiver()).toBeUndefined()
    await context.close()
    await comeBack()
    await expect.poll(receiver).toEqual(hers)
  }
})

test('a new phone number needs a code, and a verified one does not', async ({ openApp, server }) => {
  const page = await openApp(settings)
  const number = async () => (await server.from('users').select('phone_number').throwOnError()).data
  const enter = async (digits: string) => {
    await press(page, 'Phone Number')
    await page.getByRole('textbox', { name: 'Phone Number' }).fill(digits)
  }
  // This is the number she already has, written with country code and spaces. It has to be
  // recognized in that form as well.
  await enter('+1 415 555 0198')
  await expect(page.getByText('Enter a different phone number')).toBeVisible()
  await expect(page.getByRole('button', { name: 'Send Code' })).toBeDisabled()
  await press(page, 'Cancel')

  await rest(page)
  await enter('4155550155')
  await press(page, 'Send Code')
  await expectAlert(page, 'We texted a 6-digit code')
  const field = page.getByLabel('Verification Code')
  await field.fill('111111')
  await expectAlert(page, 'Incorrect code')
  // The code is right this time, but the number can't be stored afterwards. Pressing "Verify Code"
  // again must finish the job without a new code.
  await refuse(page, '/rest/v1/users')
  await field.fill(code)
  await expectAlert(page, 'Failed to verify phone number.')
  await press(page, 'Verify Code')
  await expectAlert(page, 'Your phone number has been updated.')
  // Ten digits were typed, and the number is stored with +1 in front.
  expect(await number()).toEqual([{ phone_number: '+14155550155' }])

  // Back to her first number, which is verified already. "Send Code" therefore changes it at once,
  // and no code is asked for.
  await enter('4155550198')
  await expect(page.getByText('(415) 555-0155')).toBeVisible()
  await press(page, 'Send Code')
  await expectAlert(page, 'Your phone number has been updated.')
  expect(await number()).toEqual([{ phone_number: '+14155550198' }])
})

test('a deletion that fails half-way can be finished after a restart', async ({ openApp, server }) => {
  const page = await openApp(settings)
  const deleteAccount = async () => {
    await press(page, 'Delete Account')
    const field = page.getByLabel('Type DELETE ACCOUNT to confirm')
    // One space too many keeps the button disabled: the words have to match exactly.
    await field.fill('DELETE ACCOUNT ')
    await expect(page.getByRole('button', { name: 'Delete', exact: true })).toBeDisabled()
    await field.fill('DELETE ACCOUNT')
    await press(page, 'Delete')
  }
  const users = async () => (await server.from('users').select('user_id').throwOnError()).data

  await letSignInAge(page)
  await deleteAccount()
  await expect(page.getByText("Confirm It's You")).toBeVisible()
  // While the code is still awaited, nothing may have been deleted.
  expect(await users()).toHaveLength(1)
  // Lets the deletion fail at its second half: her data are gone already, but her sign-in can't be
  // removed.
  await refuse(page, '/sim/clerk/me')
  await page.getByLabel('Code from the e-mail').fill(code)
  await expectAlert(page, 'Failed to delete account.')
  expect(await users()).toEqual([])

  // Starts again with a sign-in that has no data behind it. The app has to explain this and offer
  // the deletion once more, or she could never finish it.
  await page.goto('/')
  await expect(page.getByText('your sign-in still exists')).toBeVisible()
  await deleteAccount()
  await expect(page).toHaveURL(intro)
  await expect.poll(() => stored(page)).toEqual({})
  const signIn = await page.request.post('/sim/clerk/sign-in', {
    data: { identifier: demonstrationEmail, password: demonstrationPassword },
  })
  // The old address and password are refused now, so the sign-in itself is gone as well.
  expect(signIn.status()).toBe(422)
})
