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

export const currentUserId: SessionApi['currentUserId'] = () => getClerkInstance().user?.id ?? null

export const getSessionToken: SessionApi['getSessionToken'] = async template =>
  (await getClerkInstance().session?.getToken(template === 'default' ? {} : { template })) ?? null
