import { settings } from '@/constants/settings'
import { within } from '@/utils/timeout'
import { logOutPatienceMs } from '../no-answer'
import { askInPopUp } from '../pop-up'
import { currentUserId, keepAccount, readSession, useAccount } from '../session/index.web'
import { simulate } from '../simulation'
import { asRefusal } from './refusal'
import type { Account, Attempt, SignedInUser, SignInApi } from './types'

const call = <Answer = unknown>(path: string, body?: unknown, method?: string) =>
  simulate(`clerk/${path}`, body, method).catch(error => {
    throw asRefusal(error)
  }) as Promise<Answer>

export const signIn: SignInApi['signIn'] = {
  create: credentials => call<Attempt>('sign-in', credentials),
  attemptFirstFactor: answer => call<Attempt>('sign-in/attempt', answer),
  resetPassword: fields => call<Attempt>('sign-in/reset-password', fields),
}

export const signUp: SignInApi['signUp'] = {
  create: fields => call('sign-up', fields),
  prepareEmailAddressVerification: how => call('sign-up/prepare', how),
  attemptEmailAddressVerification: answer => call<Attempt>('sign-up/attempt', answer),
}

/** The page reports which session it has created. If she closes it, it reports nothing. */
export const useOAuthFlow: SignInApi['useOAuthFlow'] = strategy => async () => {
  const address = new URL(`/sim/clerk/oauth?strategy=${strategy}`, settings.sandboxUrl)
  const answer = await askInPopUp('sandbox:oauth', async () => address.href)
  const session = answer?.createdSessionId
  return { createdSessionId: typeof session === 'string' ? session : null }
}

/**
 * For calls that answer with the account that is signed in afterwards. If the answer got lost, `isDone` tells whether
 * the call has worked all the same.
 */
async function changeSession(call: Promise<Account | null>, isDone: () => boolean): Promise<void> {
  try {
    keepAccount(await call)
  } catch (error) {
    await readSession().catch(() => {})
    if (!isDone()) throw error
  }
}

const isSignedOut = () => currentUserId() === null

export const setActive: SignInApi['setActive'] = sessionId =>
  changeSession(call('session/activate', { sessionId }), () => !isSignedOut())

export const signOut: SignInApi['signOut'] = async () => {
  await within(logOutPatienceMs, call('session/end')).catch(forgetClient)
  keepAccount(null)
}

/** A script can't delete her sign-in cookie, so a second one tells the sandbox to ignore it. */
function forgetClient() {
  document.cookie = 'sandbox_client_left=yes; path=/; max-age=31536000'
}

export const useSignedInUser: SignInApi['useSignedInUser'] = () => {
  const account = useAccount()
  return account && withOperations(account)
}

/** Changes the account and reads it again, so that `useSignedInUser` shows the change as it does with the real SDK. */
async function changeAccount<Answer>(path: string, body: unknown, method?: string): Promise<Answer> {
  const answer = await call<Answer>(path, body, method)
  // The change has been made, even if it can't be read back now.
  await readSession().catch(() => {})
  return answer
}

const withOperations = (account: Account): SignedInUser => ({
  ...account,
  phoneNumbers: account.phoneNumbers.map(phoneNumber),
  async reload() {
    const read = await call<Account>('me', undefined, 'GET')
    keepAccount(read)
    return withOperations(read)
  },
  createPhoneNumber: async fields => phoneNumber(await changeAccount('me/phone-numbers', fields)),
  update: fields => changeAccount('me', fields, 'PATCH'),
  updatePassword: fields => call('me/password', fields),
  delete: () => changeSession(call('me', undefined, 'DELETE'), isSignedOut),
})

const phoneNumber = (fields: Account['phoneNumbers'][number]): SignedInUser['phoneNumbers'][number] => ({
  ...fields,
  prepareVerification: () => call(`me/phone-numbers/${fields.id}/prepare`),
  attemptVerification: answer => changeAccount(`me/phone-numbers/${fields.id}/attempt`, answer),
})

export const freshSignIn: SignInApi['freshSignIn'] = {
  async isDue() {
    const { session } = await call<{ session: { needsReverification: boolean } | null }>(
      'client',
      undefined,
      'GET',
    )
    return session?.needsReverification ?? false
  },
  async prepare() {
    await call('session/reverify/prepare')
  },
  async attempt(code) {
    await call('session/reverify/attempt', { code })
  },
}
