import { useEffect } from 'react'
import { useNotificationPresses } from '@/actions/open-intent'
import { tellOfPaid } from '@/hooks/data/open-payments'
import { useSession } from '@/platform/session'
import { Stack } from '../ui/screens/stack'
import { sheet } from '../ui/sheets/sheet-route'
import { Loading } from '../ui/states/loading'
import { useTimeZoneNotice } from './use-time-zone-notice'

/** Everything a user sees once she has signed in and finished onboarding. */
export function MainLayout() {
  const { userId } = useSession()
  useNotificationPresses(userId)
  useTimeZoneNotice()
  // If this can't be found out now, she is told before the next payment.
  useEffect(() => {
    if (userId) void tellOfPaid(userId).catch(() => {})
  }, [userId])
  // Nobody is signed in, so the intro is about to open.
  if (!userId) return <Loading />
  return (
    <Stack>
      <Stack.Screen name="(tabs)" />
      <Stack.Screen
        name="profile"
        options={{ presentation: 'fullScreenModal', animation: 'slide_from_bottom' }}
      />
      <Stack.Screen name="share" options={sheet([0.85], { cornerRadius: 40 })} />
    </Stack>
  )
}
