import { ClerkProvider, getClerkInstance, useAuth } from '@clerk/expo'
import { resourceCache } from '@clerk/expo/resource-cache'
import type { SessionApi } from './types'

export const SessionProvider: SessionApi['SessionProvider'] = ({ publishableKey, tokenCache, children }) => (
  // Without the resource cache nobody would count as signed in after a start without a connection.
  <ClerkProvider
    publishableKey={publishableKey}
    tokenCache={tokenCache}
    __experimental_resourceCache={resourceCache}
  >
    {children}
  </ClerkProvider>
)

export const useSession: SessionApi['useSession'] = () => {
  const { isLoaded, userId } = useAuth()
  return { isLoaded, userId: userId ?? null }
}

export const currentUserId: SessionApi['currentUserId'] = () => startedClerk()?.user?.id ?? null

/** Nothing in a process that the system started for a push message alone: nobody shows the provider there. */
function startedClerk() {
  try {
    return getClerkInstance()
  } catch {
    return undefined
  }
}

export const getSessionToken: SessionApi['getSessionToken'] = async template =>
  (await startedClerk()?.session?.getToken(template === 'default' ? {} : { template })) ?? null
