import { ClerkProvider, getClerkInstance, isClerkAPIResponseError, useAuth } from '@clerk/expo'
import { resourceCache } from '@clerk/expo/resource-cache'
import { Failure } from '@/utils/failure'
import { within } from '@/utils/timeout'
import { patienceMs } from '../no-answer'
import { secureStore } from '../secure-store'
import { clientTokenKey } from './client-token-key'
import type { SessionApi } from './types'

/** Ends her sign-in on this phone without asking the service. */
export const forgetClient = () => secureStore.remove(clientTokenKey)

/**
 * What the SDK keeps so that it can start without a connection. It counts for nothing once the token has been
 * removed.
 */
function rememberedResources() {
  const store = resourceCache()
  return {
    ...store,
    get: async (key: string) => ((await secureStore.get(clientTokenKey)) ? store.get(key) : null),
  }
}

export const SessionProvider: SessionApi['SessionProvider'] = ({ publishableKey, tokenCache, children }) => (
  // Without the resource cache, nobody would be signed in after a start without a connection.
  <ClerkProvider
    publishableKey={publishableKey}
    tokenCache={tokenCache}
    __experimental_resourceCache={rememberedResources}
  >
    {children}
  </ClerkProvider>
)

export const restoreSession: SessionApi['restoreSession'] = async () => null

export const useSession: SessionApi['useSession'] = () => {
  const { isLoaded, userId } = useAuth()
  return { isLoaded, userId: userId ?? null }
}

export const currentUserId: SessionApi['currentUserId'] = () => startedClerk()?.user?.id ?? null

/** Undefined if the system started the app only to handle a push message: nothing renders the provider then. */
function startedClerk() {
  try {
    return getClerkInstance()
  } catch {
    return undefined
  }
}

export const getSessionToken: SessionApi['getSessionToken'] = async template => {
  const asked = startedClerk()?.session?.getToken(template === 'default' ? {} : { template })
  if (!asked) return null
  return within(patienceMs, asked).catch(cause => {
    // The request that needs this token hasn't been sent yet.
    if (!isClerkAPIResponseError(cause)) throw new Failure('offline', { cause })
    // Her sign-in may have ended elsewhere. On a phone, the SDK finds that out only if it is told to.
    if ([401, 404].includes(cause.status))
      startedClerk()
        ?.handleUnauthenticated()
        .catch(() => {})
    throw cause
  })
}
