import type { ComponentType, PropsWithChildren } from 'react'

export type Session = {
  /** False until the sign-in service has answered, or the phone has remembered its last answer. */
  isLoaded: boolean
  /** The signed-in user, or null if there is none. */
  userId: string | null
}

/** Where the phone keeps the token that identifies its sign-in. */
export type TokenCache = {
  getToken(key: string): Promise<string | null>
  saveToken(key: string, token: string): Promise<void>
}

/** Who a token is for: the maker's API or the data service. */
export type TokenTemplate = 'default' | 'supabase'

export type SessionApi = {
  SessionProvider: ComponentType<PropsWithChildren<{ publishableKey: string; tokenCache: TokenCache }>>
  /**
   * The signed-in user, before the provider is drawn. Always null on a phone, where the sign-in SDK starts with the
   * provider.
   */
  restoreSession(): Promise<string | null>
  useSession(): Session
  /** The id of the signed-in user at this moment, for use outside React. */
  currentUserId(): string | null
  /** A token that is still valid, or null if nobody is signed in. */
  getSessionToken(template: TokenTemplate): Promise<string | null>
}
