import type { ComponentType, PropsWithChildren } from 'react'

export type Session = {
  /** False until the sign-in service, or what the phone remembers of it, has answered. */
  isLoaded: boolean
  /** The signed-in user, null for nobody. */
  userId: string | null
}

/** Where the phone keeps the token that names its sign-in. */
export type TokenCache = {
  getToken(key: string): Promise<string | null>
  saveToken(key: string, token: string): Promise<void>
}

/** Which audience a token is for: the maker's API, or the data service. */
export type TokenTemplate = 'default' | 'supabase'

export type SessionApi = {
  SessionProvider: ComponentType<PropsWithChildren<{ publishableKey: string; tokenCache: TokenCache }>>
  useSession(): Session
  /** The same outside of React, as it is at this moment. */
  currentUserId(): string | null
  /** A token that still holds, or null when nobody is signed in. */
  getSessionToken(template: TokenTemplate): Promise<string | null>
}
