import { useLayoutEffect, useSyncExternalStore } from 'react'
import { asNotBegun } from '@/utils/failure'
import { createStore } from '@/utils/store'
import type { Account } from '../sign-in/types'
import { simulate } from '../simulation'
import type { Session, SessionApi, TokenTemplate } from './types'

const retryAfter = 2_000

type Token = { jwt: string | null; askedAt: number }
/** In seconds, by the server's clock. */
type Claims = { iat: number; exp: number }
type Client = { session: { token: string } | null; user: Account | null }

const session = createStore<Session>({ isLoaded: false, userId: null })
const account = createStore<Account | null>(null)
const tokens = new Map<TokenTemplate, Promise<Token>>()

/** All windows of a browser share one sign-in, so each tells the others when it changes. */
const otherWindows = new BroadcastChannel('session')

/** Asks the sign-in service who has signed in with this browser. */
export async function readSession(): Promise<void> {
  const known = session.get()
  // The browser asks for the first answer while the scripts are loading, so that one may be as old as the page.
  const askedAt = known.isLoaded ? Date.now() : performance.timeOrigin
  const client = (await simulate('clerk/client', undefined, 'GET')) as Client
  // She may have logged out before the answer came.
  if (session.get() !== known) return readSession()
  keepAccount(client.user, client.session && { jwt: client.session.token, askedAt })
}

/**
 * Keeps an account that has just been read, and the token for the data service if one came with it. Without an account,
 * nobody is signed in.
 */
export function keepAccount(read: Account | null, token?: Token | null): void {
  account.set(read)
  const userId = read?.id ?? null
  const known = session.get()
  const isNew = !known.isLoaded || known.userId !== userId
  if (isNew) tokens.clear()
  if (token) tokens.set('supabase', Promise.resolve(token))
  if (!isNew) return
  session.set({ isLoaded: true, userId })
  otherWindows.postMessage('changed')
}

export const restoreSession: SessionApi['restoreSession'] = async () => {
  await readSession()
  return currentUserId()
}

export const SessionProvider: SessionApi['SessionProvider'] = ({ children }) => {
  // Asks even if the session has been restored, because another window may have signed out since.
  useLayoutEffect(() => {
    let timer: ReturnType<typeof setTimeout>
    const read = () => readSession().catch(() => (timer = setTimeout(read, retryAfter)))
    void read()
    otherWindows.onmessage = read
    return () => {
      clearTimeout(timer)
      otherWindows.onmessage = null
    }
  }, [])
  return children
}

export const useSession: SessionApi['useSession'] = () => useSyncExternalStore(session.subscribe, session.get)

export const useAccount = (): Account | null => useSyncExternalStore(account.subscribe, account.get)

export const currentUserId: SessionApi['currentUserId'] = () => session.get().userId

/** Uses each token until shortly before it expires, like the real SDK. */
export const getSessionToken: SessionApi['getSessionToken'] = async template => {
  const kept = tokens.get(template)
  const token = await kept
  if (token && stillHolds(token)) return token.jwt
  // When several callers need a new one, the first of them asks for all.
  if (tokens.get(template) === kept) tokens.delete(template)
  return (await (tokens.get(template) ?? renewToken(template))).jwt
}

function renewToken(template: TokenTemplate): Promise<Token> {
  const asked = askForToken(template)
  tokens.set(template, asked)
  asked.catch(() => tokens.delete(template))
  return asked
}

async function askForToken(template: TokenTemplate): Promise<Token> {
  const askedAt = Date.now()
  const answer = simulate('clerk/session/token', { template }).catch(error => {
    throw asNotBegun(error)
  })
  const { jwt } = (await answer) as { jwt: string | null }
  // She seems to be signed in but gets no token, so her sign-in has ended elsewhere.
  if (!jwt && currentUserId()) void readSession()
  return { jwt, askedAt }
}

/** Goes by the token's age, because the browser's clock may be hours off the server's. */
function stillHolds({ jwt, askedAt }: Token): boolean {
  const claims = jwt?.split('.')[1]
  if (!claims) return false
  const { iat, exp } = JSON.parse(atob(claims.replaceAll('-', '+').replaceAll('_', '/'))) as Claims
  const age = Date.now() - askedAt
  return age >= 0 && age < (exp - iat) * 1000 - 10_000
}
