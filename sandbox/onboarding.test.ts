/*
 * Takes new users through the last step of onboarding and checks both the answer and what is
 * stored afterwards. begin signs somebody up and, unless told otherwise, verifies a phone number
 * for her; its submit sends the answers and its stored reads the profile back. The sandbox, its
 * usernames and the account counter are shared by all tests here, so a name taken in one stays
 * taken in the next.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openSandbox } from '@/tests/sandbox'

let sandbox: Awaited<ReturnType<typeof openSandbox>>

beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(() => sandbox.close())

/**
 * Makes each e-mail address and phone number unique. The number has room for one digit, so account
 * 1 gets +14155550101 and the counter must stay below 10.
 */
let accounts = 0

/** Somebody at the last step of onboarding, with a phone number of her own. */
async function begin({ isVerified = true } = {}) {
  const { userId, token, clientToken } = await sandbox.signIn(`new${++accounts}@example.com`)
  // Identifies her by the cookie of her sign-in, whereas submit uses a bearer token.
  const call = async (path: string, body: object = {}) =>
    (
      await sandbox.post(`/sim/clerk/me/phone-numbers${path}`, body, {
        cookie: `sandbox_client=${clientToken}`,
      })
    ).json()
  const phoneNumber = `+1415555010${accounts}`
  const { id: phoneNumberId } = await call('', { phoneNumber })
  if (isVerified) {
    // The code has to be prepared before it can be attempted. Skipping both leaves a number that
    // is hers but unverified.
    await call(`/${phoneNumberId}/prepare`)
    await call(`/${phoneNumberId}/attempt`, { code: '424242' })
  }
  return {
    userId,
    phoneNumber,
    // The answers are spread last, so a test can also replace a default, such as phoneNumber with
    // somebody else's.
    async submit(answers: object) {
      const answer = await sandbox.post(
        '/api/check-verification-status',
        { userId, phoneNumber, phoneNumberId, verificationCode: '424242', ...answers },
        { authorization: `Bearer ${await token()}` },
      )
      return [answer.status, await answer.json()]
    },
    async stored() {
      const { data } = await sandbox.server
        .from('users')
        .select(
          'onboard, full_name, bio, job_title, username, phone_number, professional:professionals(job_title)',
        )
        .eq('user_id', userId)
        .single()
        .throwOnError()
      return data
    },
  }
}

const verified = [200, { status: 'verified' }]

test('the answers become her profile, however often they are sent', async () => {
  const maya = await begin()
  const answers = {
    profileInfo: { fullName: 'Maya Linden', bio: 'Curls' },
    experienceInfo: { jobTitle: 'Hair artist', schoolName: '' },
    businessInfo: { username: 'Maya-L' },
  }
  const profile = {
    onboard: true,
    full_name: 'Maya Linden',
    bio: 'Curls',
    job_title: 'Hair artist',
    username: 'maya-l',
    phone_number: maya.phoneNumber,
    professional: { job_title: 'Hair artist' },
  }
  expect(await maya.submit(answers)).toEqual(verified)
  expect(await maya.submit(answers)).toEqual(verified)
  expect(await maya.stored()).toEqual(profile)
  // Empty answers pass only because she has finished already. For a new account the same request
  // is refused for want of a username.
  expect(await maya.submit({})).toEqual(verified)
  expect(await maya.stored()).toEqual(profile)

  // An old tab still has other answers.
  const old = {
    profileInfo: { fullName: 'Maya', bio: '' },
    experienceInfo: { jobTitle: 'Barber' },
    businessInfo: { username: 'maya' },
  }
  // Accepted, but without effect: once the profile is complete, later answers don't overwrite it,
  // not even with a valid new username.
  expect(await maya.submit(old)).toEqual(verified)
  expect(await maya.stored()).toEqual(profile)
})

test('if two people want the same name at once, one gets it', async () => {
  const both = [await begin(), await begin()]
  const businessInfo = { username: 'lashes' }
  // Sent together, so both may find the name free before either has stored it. One must still lose
  // with a 409, and her account must not count as onboarded.
  const replies = await Promise.all(both.map(one => one.submit({ businessInfo })))
  expect(replies.map(([status]) => status).sort()).toEqual([200, 409])
  expect(replies.find(([status]) => status === 409)?.[1].message).toBe(
    'Username is already taken. Please choose another one.',
  )
  const stored = await Promise.all(both.map(one => one.stored()))
  expect(stored.filter(({ onboard }) => onboard)).toHaveLength(1)
})

test('nothing is stored without a verified number of her own and a proper name', async () => {
  const businessInfo = { username: 'careful' }
  const someone = await begin()
  const unverified = await begin({ isVerified: false })
  // The username is fine here, so the number alone can be the cause of the refusal.
  expect(await unverified.submit({ businessInfo })).toMatchObject([
    422,
    { message: 'Phone number is not verified.' },
  ])
  const maya = await begin()
  // That number is verified, but for another account, which must not be enough.
  expect((await maya.submit({ businessInfo, phoneNumber: someone.phoneNumber }))[0]).toBe(422)
  expect(await maya.submit({})).toMatchObject([422, { message: 'Please choose a username first.' }])
  expect(await maya.submit({ businessInfo: { username: 'maya_l' } })).toMatchObject([
    422,
    { message: 'Username can only contain letters, numbers, and hyphens.' },
  ])
  // Answered like a taken name, although no account in these tests has chosen it.
  expect((await maya.submit({ businessInfo: { username: 'store' } }))[0]).toBe(409)
  // After four refusals for different causes, no part of the answers may have been stored, not
  // even the phone number that she did verify.
  expect(await maya.stored()).toMatchObject({ onboard: false, username: null, phone_number: null })
})
