import { getClerkInstance, isClerkRuntimeError, useSSO } from '@clerk/expo'
import { dismissAuthSession } from 'expo-web-browser'
import { useSyncExternalStore } from 'react'
import { settings } from '@/constants/settings'
import { Failure } from '@/utils/failure'
import { within } from '@/utils/timeout'
import { kindWithoutAnswer, logOutPatienceMs, patienceMs } from '../no-answer'
import { forgetClient } from '../session/index'
import { asRefusal } from './refusal'
import type { SignedInUser, SignInApi } from './types'

type User = NonNullable<ReturnType<typeof getClerkInstance>['user']>

/**
 * Replaces the SDK's own errors, such as a lost connection, because they are worded for developers. The service's
 * refusals are worded for people and keep their words.
 */
async function reword<Answer>(request: () => Promise<Answer>): Promise<Answer> {
  const kind = kindWithoutAnswer('POST')
  try {
    return await request()
  } catch (error) {
    throw isClerkRuntimeError(error) ? new Failure(kind, { cause: error }) : asRefusal(error)
  }
}

const ask = <Answer>(request: () => Promise<Answer>): Promise<Answer> =>
  reword(() => within(patienceMs, request(), new Failure(kindWithoutAnswer('POST'))))

function attempts() {
  const { client } = getClerkInstance()
  if (!client) throw new Error('The sign-in service has not loaded yet.')
  return client
}

export const signIn: SignInApi['signIn'] = {
  create: credentials => ask(() => attempts().signIn.create(credentials)),
  attemptFirstFactor: answer => ask(() => attempts().signIn.attemptFirstFactor(answer)),
  resetPassword: fields =>
    ask(() => attempts().signIn.resetPassword({ ...fields, signOutOfOtherSessions: true })),
}

export const signUp: SignInApi['signUp'] = {
  create: fields => ask(() => attempts().signUp.create(fields)),
  prepareEmailAddressVerification: how => ask(() => attempts().signUp.prepareEmailAddressVerification(how)),
  attemptEmailAddressVerification: answer =>
    ask(() => attempts().signUp.attemptEmailAddressVerification(answer)),
}

export const useOAuthFlow: SignInApi['useOAuthFlow'] = strategy => {
  const { startSSOFlow } = useSSO()
  return () => {
    closeProviderPage()
    const redirectUrl = `${settings.urlScheme}://sso-callback`
    return reword(() => startSSOFlow({ strategy, redirectUrl })).catch(error => {
      const isOpen = error instanceof Error && error.message.includes('already open')
      throw isOpen ? new Failure('conflict', { reason: 'otherPageOpen', cause: error }) : error
    })
  }
}

/**
 * A page that is still open would block the next one. On Android this call throws, but there the page closes by
 * itself.
 */
function closeProviderPage() {
  try {
    dismissAuthSession()
  } catch {}
}

export const setActive: SignInApi['setActive'] = session =>
  ask(() => getClerkInstance().setActive({ session }))

/** The SDK doesn't notice by itself that its session is gone. */
const forgetSession = () => getClerkInstance().setActive({ session: null })

/** Doesn't use the SDK's own `signOut`: after one without a connection, the next start would sign her in again. */
export const signOut: SignInApi['signOut'] = async () => {
  const { client } = getClerkInstance()
  if (!client?.sessions.length) return
  await within(logOutPatienceMs, client.removeSessions()).catch(forgetClient)
  await forgetSession()
}

/** Listens to the SDK itself. Its own hook passes on an account only if the date of the last change is newer. */
export const useSignedInUser: SignInApi['useSignedInUser'] = () => {
  const user = useSyncExternalStore(
    notify => getClerkInstance().addListener(notify),
    () => getClerkInstance().user,
  )
  return user ? withOperations(user) : null
}

const withOperations = (user: User): SignedInUser => ({
  id: user.id,
  firstName: user.firstName,
  lastName: user.lastName,
  fullName: user.fullName,
  username: user.username,
  primaryEmailAddress: user.primaryEmailAddress,
  phoneNumbers: user.phoneNumbers.map(phoneNumber),
  reload: async () => withOperations(await ask(() => user.reload())),
  createPhoneNumber: async fields => phoneNumber(await ask(() => user.createPhoneNumber(fields))),
  update: fields => ask(() => user.update(fields)),
  updatePassword: fields => ask(() => user.updatePassword({ ...fields, signOutOfOtherSessions: true })),
  async delete() {
    await ask(() => user.delete())
    await forgetSession()
  },
})

const phoneNumber = (number: User['phoneNumbers'][number]): SignedInUser['phoneNumbers'][number] => ({
  id: number.id,
  phoneNumber: number.phoneNumber,
  verification: number.verification,
  prepareVerification: () => ask(() => number.prepareVerification()),
  attemptVerification: answer => ask(() => number.attemptVerification(answer)),
})

function currentSession() {
  const { session } = getClerkInstance()
  if (!session) throw new Error('Nobody is signed in.')
  return session
}

export const freshSignIn: SignInApi['freshSignIn'] = {
  async isDue() {
    const session = await ask(async () => currentSession().reload())
    // The service accepts a check for ten minutes. This leaves one of them for what follows.
    return !session.checkAuthorization({ reverification: { level: 'first_factor', afterMinutes: 9 } })
  },
  async prepare() {
    const session = currentSession()
    const { supportedFirstFactors } = await ask(() => session.startVerification({ level: 'first_factor' }))
    const byEmail = supportedFirstFactors?.find(factor => factor.strategy === 'email_code')
    if (!byEmail) throw new Error('There is no e-mail address to send a code to.')
    await ask(() => session.prepareFirstFactorVerification(byEmail))
  },
  async attempt(code) {
    await ask(() => currentSession().attemptFirstFactorVerification({ strategy: 'email_code', code }))
  },
}
