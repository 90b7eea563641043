import { useEffect, useSyncExternalStore } from 'react'
import { simulate } from '../simulation'
import type { Session, SessionApi, TokenTemplate } from './types'

const retryAfter = 2_000

let session: Session = { isLoaded: false, userId: null }
const watchers = new Set<() => void>()
const tokens = new Map<TokenTemplate, Promise<string | null>>()

/** Takes over what the sign-in service says of this browser. Whatever signs in or out calls this afterwards. */
export async function readSession(): Promise<void> {
  const { session: found } = (await simulate('clerk/client', undefined, 'GET')) as {
    session: { userId: string } | null
  }
  const userId = found?.userId ?? null
  if (session.isLoaded && session.userId === userId) return
  session = { isLoaded: true, userId }
  tokens.clear()
  for (const notify of watchers) notify()
}

export const SessionProvider: SessionApi['SessionProvider'] = ({ children }) => {
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>
    const read = () => readSession().catch(() => (timer = setTimeout(read, retryAfter)))
    void read()
    return () => clearTimeout(timer)
  }, [])
  return children
}

export const useSession: SessionApi['useSession'] = () =>
  useSyncExternalStore(
    notify => {
      watchers.add(notify)
      return () => watchers.delete(notify)
    },
    () => session,
  )

export const currentUserId: SessionApi['currentUserId'] = () => session.userId

/** Each token serves until shortly before it ends, as with the real SDK. */
export const getSessionToken: SessionApi['getSessionToken'] = async template => {
  const kept = tokens.get(template)
  if (kept && stillHolds(await kept.catch(() => null))) return kept
  const asked = askForToken(template)
  tokens.set(template, asked)
  return asked
}

async function askForToken(template: TokenTemplate): Promise<string | null> {
  const { jwt } = (await simulate('clerk/session/token', { template })) as { jwt: string | null }
  // No token for somebody signed in: her sign-in has ended elsewhere.
  if (!jwt && session.userId) void readSession()
  return jwt
}

function stillHolds(jwt: string | null): boolean {
  const claims = jwt?.split('.')[1]
  if (!claims) return false
  const { exp } = JSON.parse(atob(claims.replaceAll('-', '+').replaceAll('_', '/'))) as { exp: number }
  return exp * 1000 - Date.now() > 10_000
}
