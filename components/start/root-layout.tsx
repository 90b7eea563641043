import { QueryClientProvider, useQuery } from '@tanstack/react-query'
import { Slot, useSegments } from 'expo-router'
import { useEffect, useState } from 'react'
import { GestureHandlerRootView } from 'react-native-gesture-handler'
import { KeyboardProvider } from 'react-native-keyboard-controller'
import { settings } from '@/constants/settings'
import { queryClient } from '@/hooks/data/query-client'
import { ThemeProvider } from '@/hooks/use-theme'
import { CardPaymentsProvider } from '@/platform/card-payments'
import { SessionProvider } from '@/platform/session'
import { configService, latestConfiguration } from '@/services/backend/configuration'
import { logAppError } from '@/services/backend/log'
import { initializeSupabaseClient } from '@/services/backend/supabase'
import { tokenCache } from '@/services/backend/token-cache'
import { fetchTokenProvider } from '@/services/money/card-reader'
import { FreshSignInHost } from '../auth/fresh-sign-in-host'
import { ToastHost } from '../ui/layers/toast-host'
import { AlertHost } from './alert-host'
import { InitialLayout } from './initial-layout'
import { MissingSettings, neededSettings } from './needed-settings'
import { NotificationsProvider } from './notifications-provider'
import { startClient } from './start-client'
import { StartWait } from './start-wait'
import { SupabaseProvider } from './supabase-provider'

type Keys = { stripeKey: string; clerkKey: string; dataAddress: string }

async function beginWith(config: Awaited<ReturnType<typeof configService.getConfig>>): Promise<Keys> {
  const needed = neededSettings(config, settings)
  await initializeSupabaseClient()
  return {
    stripeKey: needed.STRIPE_PUBLISHABLE_KEY,
    clerkKey: needed.CLERK_PUBLISHABLE_KEY,
    dataAddress: needed.SUPABASE_URL,
  }
}

/**
 * What the app can't start without. The values of the build or of an earlier start will do when the server can't be
 * reached.
 */
async function loadRuntimeConfig(): Promise<Keys> {
  try {
    // If the app can't start with the stored configuration, the server is asked for a new one.
    return await beginWith(await configService.getConfig()).catch(async () =>
      beginWith(await configService.refreshConfig()),
    )
  } catch (error) {
    void logAppError(error, 'RootLayoutNav-loadRuntimeConfig', '_layout')
    throw error
  }
}

/** Clients see a public page without signing in, so it needs nothing that the app starts with. */
export function RootLayoutNav() {
  const [area] = useSegments()
  if (area !== 'site') return <App />
  return (
    <GestureHandlerRootView>
      <Slot />
    </GestureHandlerRootView>
  )
}

/** Everything that the screens of the app rely on, from the outside in. */
function App() {
  const [attempt, setAttempt] = useState(0)
  const config = useQuery({ queryKey: ['runtimeConfig'], queryFn: loadRuntimeConfig }, startClient)
  const { refetch } = config
  // Starts with the keys that an earlier start has stored.
  useEffect(() => void latestConfiguration().then(() => refetch()), [refetch])
  if (!config.data) {
    const missing = config.error instanceof MissingSettings ? config.error.names : undefined
    return <StartWait failed={config.isError} missing={missing} onRetry={refetch} />
  }

  const { stripeKey, clerkKey, dataAddress } = config.data
  return (
    <QueryClientProvider client={queryClient}>
      <SessionProvider
        key={[clerkKey, dataAddress, attempt].join()}
        publishableKey={clerkKey}
        tokenCache={tokenCache}
      >
        <ThemeProvider>
          <CardPaymentsProvider publishableKey={stripeKey} fetchTokenProvider={fetchTokenProvider}>
            <GestureHandlerRootView>
              <KeyboardProvider>
                <NotificationsProvider>
                  <SupabaseProvider>
                    <InitialLayout onRetry={() => setAttempt(attempt + 1)} />
                    <ToastHost />
                    <FreshSignInHost />
                    <AlertHost />
                  </SupabaseProvider>
                </NotificationsProvider>
              </KeyboardProvider>
            </GestureHandlerRootView>
          </CardPaymentsProvider>
        </ThemeProvider>
      </SessionProvider>
    </QueryClientProvider>
  )
}
