/*
 * Takes a new professional from sign-in through the profile, job, business and phone steps to the
 * dashboard. One test disturbs the way with double presses, a slow reload, a wrong code and a lost
 * answer; the other lets somebody else take her username after the code was sent. Both use a
 * simulated sign-in and read the sandbox's outbox to prove that a single code went out. The steps
 * build on each other, so their order matters.
 */
import type { Page, Route } from '@playwright/test'
import { expect, loseAnswer, test } from './test'

const testNumber = '(415) 555-0101'
const testCode = '424242'

const press = (page: Page, name: string) => page.getByRole('button', { name }).click()
/**
 * The key is passed as an argument because the function runs in the browser, where variables of
 * the test do not exist.
 */
const stored = (page: Page, key: string) => page.evaluate(name => localStorage.getItem(name), key)

/**
 * Signs in without the Google screens: it posts the account, finds the session id in the reply and
 * activates it. `page.request` shares its cookies with the page, so the app finds the session when
 * it loads.
 */
async function comeByGoogle(page: Page, name: string) {
  const form = { name, email: 'new@example.com' }
  const answer = await page.request.post('/sim/clerk/oauth?strategy=oauth_google', { form })
  const [sessionId] = /sess_\w+/.exec(await answer.text()) ?? []
  await page.request.post('/sim/clerk/session/activate', { data: { sessionId }, failOnStatusCode: true })
  await page.goto('/')
}

async function answer(page: Page, field: string, text: string) {
  await page.getByRole('textbox', { name: field }).fill(text)
  await press(page, 'Next')
}

async function sendCode(page: Page) {
  await page.getByRole('textbox', { name: 'Phone Number' }).fill(`+1 ${testNumber}`)
  await expect(page.getByRole('button', { name: 'Send Code' })).toBeDisabled()
  await page.getByRole('checkbox').click()
  // The double click tries to send two codes; the tests later expect one in the outbox.
  await page.getByRole('button', { name: 'Send Code' }).dblclick()
  await expect(page.getByText(`Enter the 6-digit code sent to ${testNumber}`)).toBeVisible()
}

/** Waits first, because a button ignores a second press within half a second. */
async function verify(page: Page, code: string) {
  await page.getByLabel('Verification Code').fill(code)
  await page.waitForTimeout(500)
  await press(page, 'Verify')
}

async function sentCodes(page: Page) {
  // The plus sign is written as %2B, because a bare plus in a query string can be read as a space.
  const messages = await page.request.get('/sandbox/outbox?kind=code&to=%2B14155550101')
  return (await messages.json()).length
}

test('a new professional gets in, despite impatience, a reload, a wrong code and a lost answer', async ({
  openApp,
  page,
  server,
}) => {
  await openApp('/', { seed: 'empty', as: 'new@example.com' })
  await page.getByRole('textbox', { name: 'Profile Name' }).fill('Ana Lopez')
  await page.getByRole('textbox', { name: 'Bio' }).fill('Nails since 2012')
  // The second press must not carry over to the next step and skip it.
  await page.getByRole('button', { name: 'Next' }).dblclick()
  await expect(page).toHaveURL('/professional-info')
  await answer(page, 'Job Title', 'Nail Tech')
  await expect(page).toHaveURL('/business-info')

  // Delays the sign-in data by a second, so that the reload passes through a time when the app
  // does not yet know who she is. It must not send her elsewhere meanwhile.
  const answerSlowly = async (route: Route) => {
    await page.waitForTimeout(1_000)
    await route.continue()
  }
  await page.route('**/clerk/client', answerSlowly)
  await page.reload()
  await expect(page).toHaveURL('/business-info')
  // Walks back and forth to show that the answers given before the reload were kept.
  await press(page, 'Back')
  await expect(page.getByRole('textbox', { name: 'Bio' })).toHaveValue('Nails since 2012')
  await press(page, 'Next')
  await expect(page.getByRole('textbox', { name: 'Job Title' })).toHaveValue('Nail Tech')
  await press(page, 'Next')
  // Typed with a capital and a space, this is stored as "ana-nails", as the check of the user row
  // below shows.
  await answer(page, 'Username', 'Ana Nails')

  await sendCode(page)
  expect(await sentCodes(page)).toBe(1)
  await verify(page, '111111')
  await expect(page.getByText('Incorrect code')).toBeVisible()
  await press(page, 'OK')

  await loseAnswer(page, '/api/check-verification-status')
  await verify(page, testCode)
  await expect(page.getByText('may or may not have gone through')).toBeVisible()
  await press(page, 'OK')
  // The same code must still let her in, although the first attempt may already have used it.
  await verify(page, testCode)
  await expect(page).toHaveURL(/dashboard$/)

  // `single` fails unless there is exactly one user, so this also rules out a duplicate from the
  // repeated attempt.
  const { data: user } = await server.from('users').select().single().throwOnError()
  expect(user).toMatchObject({
    full_name: 'Ana Lopez',
    bio: 'Nails since 2012',
    job_title: 'Nail Tech',
    username: 'ana-nails',
    phone_number: '+14155550101',
    onboard: true,
  })
  // The saved answers must be gone once she is in, and going back must not reopen the form.
  expect(await stored(page, '@onboarding_data')).toBeNull()
  await page.goBack()
  await expect(page).toHaveURL(/dashboard$/)
})

test('a name that somebody else takes at the last moment costs her a new name and no second code', async ({
  openApp,
  page,
  server,
}) => {
  await openApp('/', { as: null })
  await comeByGoogle(page, 'Ana Lopez')
  await expect(page.getByRole('textbox', { name: 'Profile Name' })).toHaveValue('Ana Lopez')
  await press(page, 'Next')
  const { data: other } = await server.from('users').select().neq('username', '').single().throwOnError()
  await answer(page, 'Job Title', 'Nail Tech')
  await page.getByRole('textbox', { name: 'Username' }).fill(other.username ?? '')
  await expect(page.getByText('Username is already taken')).toBeVisible()
  await expect(page.getByRole('button', { name: 'Next' })).toBeDisabled()
  await page.getByRole('textbox', { name: 'Username' }).fill('ana/nails')
  await expect(page.getByText('Username can only contain letters, numbers, and hyphens.')).toBeVisible()
  await expect(page.getByRole('button', { name: 'Next' })).toBeDisabled()
  await answer(page, 'Username', 'ana-nails')

  await sendCode(page)
  // Takes the name after the form has accepted it and the code is out, but before she verifies.
  // The conflict can thus surface no earlier than the last step.
  await server.from('users').update({ username: 'ana-nails' }).eq('user_id', other.user_id).throwOnError()
  await verify(page, testCode)
  await expect(page).toHaveURL('/business-info')
  await press(page, 'OK')
  await expect(page.getByText('Username is already taken')).toBeVisible()

  await answer(page, 'Username', 'ana-nails-2')
  // The number is kept from the first round, and "Finish" takes the place of a new code. The box
  // has to be ticked again.
  await expect(page.getByRole('textbox', { name: 'Phone Number' })).toHaveValue(testNumber)
  await page.getByRole('checkbox').click()
  await press(page, 'Finish')
  await expect(page).toHaveURL(/dashboard$/)
  expect(await sentCodes(page)).toBe(1)
})
