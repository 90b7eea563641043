/*
 * Plays the app's part against the simulated sign-in service, with plain HTTP calls and several
 * browsers that differ only in their cookies. Codes are read from the sandbox's outbox, and time
 * passes by moving its clock. The sandbox is shared by the whole run: accounts stay, and the clock
 * is only moved forward, so tests make fresh accounts instead of relying on earlier ones. Whatever
 * a test does, the console must stay silent.
 */
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { openSandbox } from '@/tests/sandbox'

let sandbox: Awaited<ReturnType<typeof openSandbox>>
/**
 * What has been printed since the current test began.
 */
let output: string

beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(() => sandbox.close())

beforeEach(() => {
  output = ''
  for (const name of ['log', 'warn', 'error'] as const) {
    vi.spyOn(console, name).mockImplementation((...words) => {
      output += words.join(' ')
    })
  }
})
// Runs after every test, so a refusal that is part of normal use must not print anything. An
// unexpected error in the server fails the test here even if its answer looked right, because the
// server prints such errors.
afterEach(() => expect(output).toBe(''))

const password = 'a long password'

/**
 * Success and refusal share one shape, so the known fields are optional. Other fields come through
 * as `unknown` and need a cast where a test reads them.
 */
type Answer = {
  status?: string
  createdSessionId?: string | null
  errors?: { code: string; longMessage: string }[]
  [field: string]: unknown
}

/** A separate browser, which keeps its own cookie. */
function openBrowser() {
  let cookie = ''
  // The HTTP status is not looked at and a refusal doesn't throw: it comes back as `errors`, which
  // `refusalOf` reads.
  return async (path: string, body?: object, method = 'POST'): Promise<Answer> => {
    const answer = await fetch(`${sandbox.url}/sim/clerk/${path}`, {
      method,
      headers: { cookie, 'content-type': 'application/json' },
      body: body && JSON.stringify(body),
    })
    // Keeps only the name and value, so `a=b; Path=/` becomes `a=b`. An answer that sets no cookie
    // leaves the old one in place.
    cookie = answer.headers.get('set-cookie')?.split(';')[0] ?? cookie
    // The service may answer with `null`. An empty object lets callers take fields from it without
    // a check.
    return (await answer.json()) ?? {}
  }
}

type Browser = ReturnType<typeof openBrowser>

/**
 * The outbox lists the newest message first, so `[0]` is the code sent last. The address must be
 * encoded, because the `+` of a test address would be read as a space in a query.
 */
const lastCode = async (to: string): Promise<string> => {
  const messages = await fetch(`${sandbox.url}/sandbox/outbox?kind=code&to=${encodeURIComponent(to)}`)
  return (await messages.json())[0].code
}

/**
 * Moves the clock of the whole sandbox, so sessions and codes of other browsers grow older as
 * well.
 */
const advance = (advance_minutes: number) => sandbox.post('/sandbox/clock', { advance_minutes })

/**
 * Gives `null` while no session is active in this browser.
 */
const userOf = async (browser: Browser) => (await browser('client', undefined, 'GET')).user

/**
 * The code and text of the first error, or `undefined` if there is none. Tests therefore read
 * `undefined` as success.
 */
const refusalOf = ({ errors }: Answer) => errors?.[0] && [errors[0].code, errors[0].longMessage]

/**
 * Numbers the addresses. A repeated one would be refused as taken, since accounts outlive the test
 * that made them.
 */
let accounts = 0

/** A new account, signed in. */
async function signUp(browser: Browser, email = `new${++accounts}@example.com`) {
  // The order matters: the address is given first, then a code is sent to it, and only after that
  // can the code be read from the outbox. The attempt creates a session, but the browser isn't
  // signed in until that session is activated.
  await browser('sign-up', { emailAddress: email, password })
  await browser('sign-up/prepare', { strategy: 'email_code' })
  const { createdSessionId } = await browser('sign-up/attempt', { code: await lastCode(email) })
  await browser('session/activate', { sessionId: createdSessionId })
  return email
}

describe('ways in', () => {
  test('she signs up, and the account has its own row from the start', async () => {
    const browser = openBrowser()
    const email = await signUp(browser)
    const user = (await userOf(browser)) as { id: string }
    expect(user).toMatchObject({ primaryEmailAddress: { emailAddress: email }, phoneNumbers: [] })
    const { data } = await sandbox.server.from('users').select('onboard').eq('user_id', user.id)
    expect(data).toEqual([{ onboard: false }])

    await browser('session/end')
    expect(await userOf(browser)).toBeNull()
    // Ending a session that has already ended is not a refusal.
    expect(refusalOf(await browser('session/end'))).toBeUndefined()
  })

  test('by password, by code and with a new password; a session counts only once it is active', async () => {
    // The account is made in a browser of its own, so that the one under test starts signed out.
    const email = await signUp(openBrowser())
    const browser = openBrowser()
    // The end that all ways in have in common. The user must still be absent after `complete` and
    // appear only on activation. Signing out at the end gives the next way the same start.
    const entered = async ({ status, createdSessionId }: Answer) => {
      expect(status).toBe('complete')
      expect(await userOf(browser)).toBeNull()
      await browser('session/activate', { sessionId: createdSessionId })
      expect(await userOf(browser)).toMatchObject({ primaryEmailAddress: { emailAddress: email } })
      await browser('session/end')
    }
    // An address in capitals must find the account that was made with small letters.
    await entered(await browser('sign-in', { identifier: email.toUpperCase(), password }))

    expect(await browser('sign-in', { strategy: 'email_code', identifier: email })).toMatchObject({
      status: 'needs_first_factor',
    })
    const code = await lastCode(email)
    await entered(await browser('sign-in/attempt', { strategy: 'email_code', code }))

    const strategy = 'reset_password_email_code'
    await browser('sign-in', { strategy, identifier: email })
    // Without a code entered first, a new password is refused as if the verification had expired.
    // Entering the code leads to `needs_new_password`, not yet to a session.
    expect(refusalOf(await browser('sign-in/reset-password', { password: 'not yet allowed' }))?.[0]).toBe(
      'verification_expired',
    )
    expect(await browser('sign-in/attempt', { strategy, code: await lastCode(email) })).toMatchObject({
      status: 'needs_new_password',
    })
    await entered(await browser('sign-in/reset-password', { password: 'another password' }))
    // The reset has replaced the old password, not added a second one.
    expect(refusalOf(await browser('sign-in', { identifier: email, password }))?.[0]).toBe(
      'form_password_incorrect',
    )
  })

  test('an account with a second factor is not signed in by the first', async () => {
    // Signing up goes through as usual with this address. Only the later sign-in stops at the
    // second factor, and it must not hand out a session id although the password was right.
    const identifier = 'maya+clerk_test_2fa@example.com'
    await signUp(openBrowser(), identifier)
    const answer = await openBrowser()('sign-in', { identifier, password })
    expect(answer).toEqual({ status: 'needs_second_factor', createdSessionId: null })
  })

  test("a session opens only in its own browser, and a provider's page gives one or none", async () => {
    const email = await signUp(openBrowser())
    // The first browser isn't kept, only the session's id. Knowing the id must not be enough for
    // another browser, which is told that there is no such session.
    const { createdSessionId } = await openBrowser()('sign-in', { identifier: email, password })
    const stranger = openBrowser()
    expect(refusalOf(await stranger('session/activate', { sessionId: createdSessionId }))?.[0]).toBe(
      'resource_not_found',
    )

    // Sends the form of the provider's page and returns the resulting page as text. The session's
    // id, or `null` after cancelling, is read from that text.
    const choose = async (fields: Record<string, string>) =>
      (
        await fetch(`${sandbox.url}/sim/clerk/oauth?strategy=oauth_google`, {
          method: 'POST',
          body: new URLSearchParams(fields),
        })
      ).text()
    expect(await choose({ email })).toMatch(/"createdSessionId":"sess_/)
    expect(await choose({ cancel: 'yes' })).toContain('"createdSessionId":null')
    expect(await choose({ name: '<b>Ana</b>', email: 'ana@example.com' })).toMatch(/"sess_/)
    // An address that isn't valid brings no session but a page that shows the known accounts. The
    // name on it comes from the account made one line above, so the order counts, and it has to be
    // escaped there.
    expect(await choose({ email: 'ana' })).toContain('&lt;b&gt;Ana&lt;/b&gt;')
  })
})

test('a new password ends all other sign-ins, and a reset ends this one, too', async () => {
  const maya = openBrowser()
  const email = await signUp(maya)
  const thief = openBrowser()
  const signIn = async (browser: Browser, { createdSessionId }: Answer) =>
    browser('session/activate', { sessionId: createdSessionId })
  // One answer for each browser, Maya's first. A browser without a valid session gets `null` for
  // its token, so `[true, false]` means that only Maya is still signed in.
  const haveTokens = () =>
    Promise.all([maya, thief].map(async browser => (await browser('session/token')).jwt !== null))
  await signIn(thief, await thief('sign-in', { identifier: email, password }))
  expect(await haveTokens()).toEqual([true, true])

  // A change made from within the account spares the browser that made it.
  await maya('me/password', { currentPassword: password, newPassword: 'another password' })
  expect(await haveTokens()).toEqual([true, false])

  // Signs the second browser in again, so that the reset below has two sessions to end.
  await signIn(thief, await thief('sign-in', { identifier: email, password: 'another password' }))
  const strategy = 'reset_password_email_code'
  const phone = openBrowser()
  await phone('sign-in', { strategy, identifier: email })
  await phone('sign-in/attempt', { strategy, code: await lastCode(email) })
  await signIn(phone, await phone('sign-in/reset-password', { password: 'a third password' }))
  // The reset ends both older sessions, Maya's included. The one it created itself remains, as the
  // token for `phone` shows.
  expect(await haveTokens()).toEqual([false, false])
  expect((await phone('session/token')).jwt).toEqual(expect.any(String))
})

test('each refusal has its code and a text for her', async () => {
  // This browser is signed in, which the calls under `me/` need. Otherwise they would be refused
  // as `signed_out` before their own check.
  const browser = openBrowser()
  const email = await signUp(browser)
  const refused = async (path: string, body?: object) => refusalOf(await browser(path, body))

  expect(await refused('sign-in', { identifier: 'nobody@example.com', password })).toEqual([
    'form_identifier_not_found',
    "Couldn't find your account.",
  ])
  expect(await refused('sign-in', { identifier: email, password: 'wrong' })).toEqual([
    'form_password_incorrect',
    'Password is incorrect. Try again, or use another method.',
  ])
  expect(await refused('sign-up', { emailAddress: email, password })).toEqual([
    'form_identifier_exists',
    'That email address is taken. Please try another.',
  ])
  expect(await refused('sign-up', { emailAddress: 'maya@', password })).toEqual([
    'form_param_format_invalid',
    'Email address must be a valid email address.',
  ])
  // Seven characters, one fewer than the least allowed.
  expect(await refused('sign-up', { emailAddress: 'short@example.com', password: '1234567' })).toEqual([
    'form_password_length_too_short',
    'Passwords must be 8 characters or more.',
  ])
  expect(await refused('me/phone-numbers', { phoneNumber: '+15551' })).toEqual([
    'form_param_format_invalid',
    'Phone number must be a valid phone number.',
  ])
  expect(await refused('me/password', { currentPassword: 'wrong', newPassword: password })).toEqual([
    'form_password_incorrect',
    'Password is incorrect. Try again, or use another method.',
  ])
  // Has to come last, since the calls under `me/` above depend on the session that ends here.
  await browser('session/end')
  expect(await refused('me/password')).toEqual(['signed_out', 'Signed out'])
})

describe('codes', () => {
  const expired = ['verification_expired', 'This verification has expired. You must create a new one.']
  const wrong = ['form_code_incorrect', 'Incorrect code']
  const strategy = 'email_code'
  let browser: Browser
  let email: string

  // `send` and `enter` read `browser` and `email` when they are called. A test can therefore put
  // another address in `email` and use them unchanged.
  const send = () => browser('sign-in', { strategy, identifier: email })
  const enter = async (code: string) => refusalOf(await browser('sign-in/attempt', { strategy, code }))

  // Each test starts with a sign-in that is waiting for its code. The account comes from another
  // browser, so this one has no session.
  beforeEach(async () => {
    browser = openBrowser()
    email = await signUp(openBrowser())
    await send()
  })

  test('a wrong one is refused, the right one counts once', async () => {
    const code = await lastCode(email)
    // Chooses a code that is certain to be wrong: if the right one happens to be 111111, it enters
    // 222222.
    expect(await enter(code === '111111' ? '222222' : '111111')).toEqual(wrong)
    // Both attempts are sent at the same time with the right code. Just one may succeed, and since
    // either can be first, the check doesn't depend on their order.
    const answers = await Promise.all([enter(code), enter(code)])
    expect(answers).toContainEqual(undefined)
    expect(answers).toContainEqual(expired)
  })

  test('one expires after ten minutes, or when a newer one is sent', async () => {
    const first = await lastCode(email)
    await send()
    const second = await lastCode(email)
    // Two codes may turn out the same by chance. The first would then be the valid one, so the
    // check is left out.
    if (first !== second) expect(await enter(first)).toEqual(expired)
    // Exactly ten minutes is already too late.
    await advance(10)
    expect(await enter(second)).toEqual(expired)
  })

  test('one proves no address but its own', async () => {
    const code = await lastCode(email)
    // Starts a sign-up for another address in the same browser, without having a code sent. The
    // code that went to the first address must not confirm this one.
    await browser('sign-up', { emailAddress: 'somebody-else@example.com', password })
    expect(refusalOf(await browser('sign-up/attempt', { code }))).toEqual(expired)
  })

  test('test addresses have fixed ones', async () => {
    email = await signUp(openBrowser(), 'fixed+clerk_test@example.com')
    await send()
    // The right code comes last because it is used up by its success. The two attempts before it
    // fail in different ways, and neither may spoil it.
    expect(await enter('000000')).toEqual(expired)
    expect(await enter('111111')).toEqual(wrong)
    expect(await enter('424242')).toBeUndefined()
  })
})

describe('phone numbers', () => {
  let maya: Browser

  beforeEach(async () => {
    maya = openBrowser()
    await signUp(maya)
  })

  test('a number is verified once and can then be the primary one; another account cannot reach it', async () => {
    const phoneNumber = '+14155550101'
    const { id } = await maya('me/phone-numbers', { phoneNumber })
    // A number can't become the primary one before it is verified.
    expect(refusalOf(await maya('me', { primaryPhoneNumberId: id }, 'PATCH'))).toBeDefined()

    const june = openBrowser()
    await signUp(june)
    // June is signed in and knows the number's id. She is told that it doesn't exist, not that it
    // belongs to somebody else.
    for (const [path, body, method] of [
      [`me/phone-numbers/${id}/prepare`],
      [`me/phone-numbers/${id}/attempt`, { code: '424242' }],
      ['me', { primaryPhoneNumberId: id }, 'PATCH'],
    ] as const) {
      expect(refusalOf(await june(path, body, method))?.[0]).toBe('resource_not_found')
    }

    await maya(`me/phone-numbers/${id}/prepare`)
    const attempt = () => maya(`me/phone-numbers/${id}/attempt`, { code: '424242' })
    expect(await attempt()).toMatchObject({ verification: { status: 'verified' } })
    expect(refusalOf(await attempt())?.[0]).toBe('verification_already_verified')
    await maya('me', { primaryPhoneNumberId: id }, 'PATCH')
    expect(await userOf(maya)).toMatchObject({
      primaryPhoneNumberId: id,
      phoneNumbers: [{ id, phoneNumber, verification: { status: 'verified' } }],
    })
    // Once it has been verified for Maya, the same number can't be added to June's account.
    expect(refusalOf(await june('me/phone-numbers', { phoneNumber }))).toEqual([
      'form_identifier_exists',
      'That phone number is taken. Please try another.',
    ])
  })

  test('changes to the account need a sign-in within the last ten minutes', async () => {
    // True only for this one refusal, so a call that fails for another reason counts as not
    // refused here.
    const isRefused = async (path: string, body?: object, method?: string) =>
      refusalOf(await maya(path, body, method))?.[0] === 'session_reverification_required'
    const newNumber = { phoneNumber: '+14155550102' }
    await advance(10)
    expect(await isRefused('me/phone-numbers', newNumber)).toBe(true)
    // `x` is the id of no number. That the answer still asks for a new sign-in shows that the age
    // of the sign-in is checked first.
    expect(await isRefused('me', { primaryPhoneNumberId: 'x' }, 'PATCH')).toBe(true)
    expect(await isRefused('me/password', { currentPassword: password, newPassword: password })).toBe(true)
    expect(await isRefused('me', undefined, 'DELETE')).toBe(true)

    // Reading the account still works after ten minutes, so the session itself is alive and only
    // changes are held back.
    const user = (await userOf(maya)) as { primaryEmailAddress: { emailAddress: string } }
    await maya('session/reverify/prepare')
    const code = await lastCode(user.primaryEmailAddress.emailAddress)
    await maya('session/reverify/attempt', { code })
    // The same request as the first one above now passes, since the code has renewed the sign-in.
    expect(await isRefused('me/phone-numbers', newNumber)).toBe(false)
  })
})
