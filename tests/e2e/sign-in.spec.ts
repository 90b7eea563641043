/*
 * Takes a visitor from the intro through sign-up or sign-in and checks on which page she ends.
 * Accounts that have finished onboarding reach the dashboard, the others reach onboarding. The
 * helpers press buttons, fill in fields and close alerts, while the codes come from the sandbox's
 * outbox instead of a real mailbox. Several tests abort a request and remove the block again, to
 * show that the same form still works afterwards. Presses that follow closely on one another go
 * through `pressAgain`, or the app would take them for a double tap.
 */
import type { Page } from '@playwright/test'
import { demonstrationEmail, demonstrationPassword } from '@/sandbox/seeds/studio'
import { expect, loseAnswer, test } from './test'

/**
 * Only the end of the address is compared, so these serve both for the current page and for
 * filtering a list of full addresses.
 */
const dashboard = /\/dashboard$/
const onboarding = /\/profile-info$/

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
/** Waits half a second, because the two presses would otherwise count as one. */
async function pressAgain(page: Page, name: string) {
  await page.waitForTimeout(500)
  await press(page, name)
}
const follow = (page: Page, name: string) => page.getByRole('link', { name }).click()
/**
 * Playwright refuses to fill when two fields match, so one with the same placeholder on a hidden
 * screen has to be left out.
 */
const fill = (page: Page, placeholder: string, text: string) =>
  page.getByPlaceholder(placeholder, { exact: true }).filter({ visible: true }).fill(text)

/**
 * Also closes the alert, so that the next step can reach the page behind it.
 */
async function readAlert(page: Page, title: string, message: string) {
  const alert = page.getByRole('alertdialog', { name: title })
  await expect(alert).toContainText(message)
  await alert.getByRole('button', { name: 'OK' }).click()
}

/**
 * The double click covers a hurried double tap, which must still lead to one usable sign-in
 * screen.
 */
async function openSignIn(page: Page) {
  await page.getByRole('link', { name: 'Log in' }).dblclick()
  await press(page, 'Continue with Email')
}

async function chooseProvider(page: Page, name: 'Google' | 'Apple', choice: string) {
  // Starts to listen before the press, because the window could otherwise open unnoticed.
  const opened = page.waitForEvent('popup')
  await pressAgain(page, `Continue with ${name}`)
  await (await opened).getByRole('button', { name: choice }).click()
}

/**
 * Callers take the first entry as the latest code, so the outbox has to list the newest first.
 * Passing `to` as a parameter encodes it; in a bare query the plus of a phone number would be read
 * as a space.
 */
const codesSentTo = async (page: Page, to: string) => {
  const answer = await page.request.get('/sandbox/outbox', { params: { kind: 'code', to } })
  return ((await answer.json()) as { code: string }[]).map(({ code }) => code)
}

/**
 * Expects the form with the password to be open, and returns once the alert is closed and the
 * field for the code can be filled in.
 */
async function askForSignInCode(page: Page, email: string) {
  await follow(page, 'Forgot password?')
  await page.getByRole('tab', { name: 'Use Email Code' }).click()
  await fill(page, 'you@example.com', email)
  await press(page, 'Send Sign-In Code')
  await readAlert(page, 'Code sent', 'Check your email for the verification code.')
}

test('a new professional creates her account by e-mail and begins with onboarding', async ({
  openApp,
  page,
}) => {
  const [email, password] = ['new@example.com', 'a long password']
  const visited: string[] = []
  // Listens before the app is opened, so that even an address shown for a moment is recorded.
  page.on('framenavigated', frame => visited.push(frame.url()))
  await openApp('/', { as: null })
  await press(page, 'Next')
  await pressAgain(page, 'Next')
  await pressAgain(page, 'Create account')
  await press(page, 'Sign Up')
  await expect(page.getByText('Email and password are required.')).toBeVisible()

  await fill(page, 'Email', demonstrationEmail)
  await fill(page, 'Password', password)
  await pressAgain(page, 'Sign Up')
  await expect(page.getByText('That email address is taken. Please try another.')).toBeVisible()
  await fill(page, 'Email', email)
  // Fails one request of the sign-up. Both entries must stay in the form, and on the next press
  // her address must not count as taken by her own first attempt.
  await page.route('**/sign-up/prepare', route => route.abort())
  await pressAgain(page, 'Sign Up')
  await expect(page.getByText('Failed to sign up. Please try again.')).toBeVisible()
  await expect(page.getByPlaceholder('Email')).toHaveValue(email)
  await expect(page.getByPlaceholder('Password')).toHaveValue(password)
  await page.unroute('**/sign-up/prepare')

  // Keeps the first click of the pair apart from the press before it. Otherwise the double click
  // would not be tested as one.
  await page.waitForTimeout(500)
  await page.getByRole('button', { name: 'Sign Up' }).dblclick()
  await expect(page.getByText(`We sent a 6-digit code to ${email}.`)).toBeVisible()
  const codes = await codesSentTo(page, email)
  // Two quick clicks may send only one code.
  expect(codes).toHaveLength(1)
  await fill(page, 'Verification Code', 'abc')
  await press(page, 'Verify Code')
  await expect(page.getByText('Failed to verify code. Please try again.')).toBeVisible()

  // The first request uses up the code. Although its answer and the next one get lost, the code still lets her in.
  await fill(page, 'Verification Code', ` ${codes[0]} `)
  await loseAnswer(page, '/sign-up/attempt')
  // Set up before the press, because the request could fail before anyone waits for it.
  const lost = page.waitForEvent('requestfailed', request => request.url().endsWith('/activate'))
  await page.route('**/session/activate', route => route.abort())
  await pressAgain(page, 'Verify Code')
  // The block may go only after the request has failed, or that request could still get through.
  await lost
  await page.unroute('**/session/activate')
  await page.waitForTimeout(500)
  await page.getByRole('button', { name: 'Verify Code' }).dblclick()
  await expect(page).toHaveURL(onboarding)
  // She has no profile yet, so the dashboard must not appear even briefly on the way to
  // onboarding.
  expect(visited.filter(url => dashboard.test(url))).toEqual([])

  // Repeated until it passes, since the events may reach the log a little later than the page
  // changes.
  await expect(async () => {
    const log = await (await page.request.get('/sandbox/log')).text()
    for (const event of ['"sign_up"', '"fb_mobile_complete_registration"']) expect(log).toContain(event)
    const stored = await page.evaluate(() => JSON.stringify(localStorage))
    // Neither her address, her password nor a code may turn up in the log, in the phone's storage
    // or in an address that was visited.
    for (const typed of [email, password, ...codes]) expect(log + stored + visited).not.toContain(typed)
  }).toPass()
})

test('her password leads back in, and a wrong one says so', async ({ openApp, page }) => {
  await openApp('/', { as: null })
  await openSignIn(page)
  await fill(page, 'Email', demonstrationEmail)
  await expect(page.getByRole('button', { name: 'Sign in' })).toBeDisabled()
  // Enter has to move the focus to the password, because the next line types into whatever has the
  // focus.
  await page.getByPlaceholder('Email').press('Enter')
  await page.keyboard.type('wrong')
  // What the keyboard leaves of a small phone's screen.
  await page.setViewportSize({ width: 360, height: 360 })
  await page.keyboard.press('Enter')
  const reason = page.getByText('Password is incorrect. Try again, or use another method.')
  // A ratio of 1 asks for the whole message to be on the screen, not just its edge.
  await expect(reason).toBeInViewport({ ratio: 1 })
  await fill(page, 'Password', demonstrationPassword)
  // A request that fails must not be reported as a wrong password.
  await page.route('**/clerk/sign-in', route => route.abort())
  await pressAgain(page, 'Sign in')
  await expect(page.getByText('Failed to sign in. Please try again.')).toBeVisible()
  await page.unroute('**/clerk/sign-in')
  await pressAgain(page, 'Sign in')
  await expect(page).toHaveURL(dashboard)
  // Going back must not bring her to the sign-in form again.
  await page.goBack()
  await expect(page).toHaveURL(dashboard)
})

test('without her password she sets a new one, or gets in with a code', async ({ openApp, page }) => {
  // Not a test address, because the codes of those never change.
  const email = 'forgetful@example.com'
  // Opening the app as her makes sure that the account exists. Clearing the cookies then signs her
  // out but leaves the account.
  await openApp('/', { as: email })
  await page.context().clearCookies()
  await page.goto('/')
  await openSignIn(page)
  await fill(page, 'Email', email)
  await follow(page, 'Forgot password?')
  await fill(page, 'you@example.com', ` ${email} `)
  await press(page, 'Send Reset Code')
  await readAlert(page, 'Check your email', 'We sent you a password reset code.')
  const [resetCode = ''] = await codesSentTo(page, email)
  // Raises the first digit by one, and 9 becomes 0: 912345 turns into 012345. The result has the
  // right form but is certain to be wrong.
  await fill(
    page,
    '6-digit code',
    resetCode.replace(/^./, digit => String((Number(digit) + 1) % 10)),
  )
  await fill(page, 'New password', 'new password')
  // One letter differs, which must keep the button disabled.
  await fill(page, 'Confirm new password', 'new passwort')
  await expect(page.getByRole('button', { name: 'Save New Password' })).toBeDisabled()
  await fill(page, 'Confirm new password', 'new password')
  await press(page, 'Save New Password')
  await readAlert(page, 'Error', 'Incorrect code')

  // Only the code is filled in again after this, so the new password has to outlive the change of
  // tabs.
  await page.getByRole('tab', { name: 'Use Email Code' }).click()
  await page.getByRole('tab', { name: 'Reset Password' }).click()
  // For 123456 this enters 123-4567. The field has to drop the dash and the seventh digit.
  await fill(page, '6-digit code', `${resetCode.slice(0, 3)}-${resetCode.slice(3)}7`)
  // When the request fails, the app can't know whether the server changed the password, and the
  // message has to admit that.
  await page.route('**/reset-password', route => route.abort())
  await pressAgain(page, 'Save New Password')
  await readAlert(page, 'Error', 'may or may not have been changed')
  await page.unroute('**/reset-password')
  await pressAgain(page, 'Save New Password')
  await readAlert(page, 'Success', 'Password updated. You are signed in.')
  await expect(page).toHaveURL(onboarding)

  await page.context().clearCookies()
  await page.goto('/')
  await openSignIn(page)
  await askForSignInCode(page, email)
  const [signInCode = ''] = await codesSentTo(page, email)
  await fill(page, '6-digit code', signInCode)
  // Moves the sandbox's clock instead of waiting. The code itself is right, so its age is the only
  // reason to refuse it.
  await page.request.post('/sandbox/clock', { data: { advance_minutes: 11 } })
  await pressAgain(page, 'Verify & Sign In')
  await readAlert(page, 'Error', 'This verification has expired. You must create a new one.')
  // Leaves the form for the code, so that the helper finds 'Forgot password?' again.
  await press(page, 'Cancel')
  await askForSignInCode(page, email)
  await fill(page, '6-digit code', (await codesSentTo(page, email))[0] ?? '')
  await pressAgain(page, 'Verify & Sign In')
  await readAlert(page, 'Welcome back', 'You are signed in.')
  await expect(page).toHaveURL(onboarding)
})

test('Google and Apple lead in, whether or not there is an account', async ({ openApp, page }) => {
  await openApp('/', { as: null })
  await follow(page, 'Log in')
  // Closing the provider's window without a choice must leave a screen from which she can try
  // again.
  await chooseProvider(page, 'Google', 'Cancel')
  await readAlert(page, 'Authentication Error', 'Failed to create session. Please try again.')
  await chooseProvider(page, 'Google', 'Maya Linden')
  await expect(page).toHaveURL(dashboard)

  await page.context().clearCookies()
  await page.goto('/')
  await openSignIn(page)
  await follow(page, 'Create one')
  await chooseProvider(page, 'Apple', 'Cancel')
  await expect(page.getByText('No session created from OAuth flow')).toBeVisible()
  // Done by hand instead of with `chooseProvider`, because an unknown address has to be typed into
  // the window first.
  const opened = page.waitForEvent('popup')
  await pressAgain(page, 'Continue with Apple')
  const provider = await opened
  await provider.getByLabel('E-mail').fill('new@example.com')
  await provider.getByRole('button', { name: 'Continue' }).click()
  await expect(page).toHaveURL(onboarding)
})

test('from the first slide to her dashboard, and back in each way without a restart', async ({
  openApp,
  page,
}) => {
  const [email, password] = ['ana@example.com', 'a long password']
  const lastCode = async (to: string) => (await codesSentTo(page, to))[0] ?? ''
  // The dialog has a button of the same name as the page, so the second press is limited to it.
  // Waiting for the intro lets the next sign-in start from there.
  const logOut = async () => {
    await press(page, 'Account settings')
    await press(page, 'Log Out')
    await page.getByRole('alertdialog').getByRole('button', { name: 'Log Out' }).click()
    await expect(page).toHaveURL(/\/intro$/)
  }

  await openApp('/', { as: null })
  await openSignIn(page)
  await follow(page, 'Create one')
  await fill(page, 'Email', email)
  await fill(page, 'Password', password)
  await page.keyboard.press('Enter')
  await expect(page.getByText('Check your email')).toBeVisible()
  await fill(page, 'Verification Code', await lastCode(email))
  await page.keyboard.press('Enter')

  await fill(page, 'ex. Your Name', 'Ana Lopez')
  await press(page, 'Next')
  await fill(page, 'ex. Nail Tech', 'Lash Artist')
  await page.keyboard.press('Enter')
  await fill(page, 'ex. yourname', 'ana-lashes')
  await page.keyboard.press('Enter')
  await page.getByRole('checkbox').click()
  await fill(page, '(000) 000-0000', '(628) 555-2368')
  await page.keyboard.press('Enter')
  const code = page.getByRole('textbox', { name: 'Verification Code' })
  await expect(code).toBeVisible()
  // The number typed as (628) 555-2368 is listed in the outbox in its international form.
  await code.fill(await lastCode('+16285552368'))
  await page.keyboard.press('Enter')
  await expect(page.getByText('Nothing on the books')).toBeVisible()

  // The test doesn't load the page again from here on, so whatever a log-out leaves in memory
  // would meet the next sign-in.
  await logOut()
  await openSignIn(page)
  await fill(page, 'Email', email)
  await fill(page, 'Password', password)
  await press(page, 'Sign in')
  await expect(page).toHaveURL(dashboard)

  await logOut()
  await openSignIn(page)
  await askForSignInCode(page, email)
  await fill(page, '6-digit code', await lastCode(email))
  await pressAgain(page, 'Verify & Sign In')
  await readAlert(page, 'Welcome back', 'You are signed in.')
  await expect(page).toHaveURL(dashboard)

  await logOut()
  await follow(page, 'Log in')
  // The provider reports the address she signed up with, and the dashboard shows that she got her
  // existing account instead of a new one.
  await chooseProvider(page, 'Google', email)
  await expect(page).toHaveURL(dashboard)
})

test('she swipes through the slides', async ({ openApp, page }) => {
  await openApp('/', { as: null })
  // A negative distance drags to the left, from x = 200 to 30 for -170, and brings the next slide.
  // The ten steps send moves in between, as a finger would, instead of one jump.
  const swipe = async (distance: number) => {
    await page.mouse.move(200, 300)
    await page.mouse.down()
    await page.mouse.move(200 + distance, 300, { steps: 10 })
    await page.mouse.up()
  }
  const title = page.getByRole('heading')
  await expect(title).toHaveText(/^Manage your appointments/)
  await swipe(-170)
  await expect(title).toHaveText(/^Grow your clientele/)
  await swipe(170)
  await expect(title).toHaveText(/^Manage your appointments/)
})
