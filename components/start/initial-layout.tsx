import { keepPreviousData, useQuery } from '@tanstack/react-query'
import { Slot, usePathname, useSegments } from 'expo-router'
import { useEffect, useRef } from 'react'
import { noticeSignedOut } from '@/actions/log-out'
import { openPath } from '@/actions/open-path'
import { display } from '@/platform/display'
import { useSession } from '@/platform/session'
import { touches } from '@/platform/touches'
import { logAppError, startReporting } from '@/services/backend/log'
import { startBackgroundMessages } from '@/services/messages/background-messages'
import { chooseFirstRoute, firstRouteKey } from './first-route'
import { startClient } from './start-client'
import { StartWait } from './start-wait'

/** What a signed-in, onboarded user has behind her. Opened at any other address, the app stays there. */
const entrances = ['(auth)', '(onboard)', 'update']

/** Chooses the first screen, and chooses again whenever somebody else, or nobody, is signed in. */
export function InitialLayout({ onRetry }: { onRetry(): void }) {
  const { isLoaded, userId } = useSession()
  const choice = useQuery(
    {
      queryKey: [firstRouteKey, userId],
      queryFn: ({ signal }) => chooseFirstRoute(userId, signal),
      enabled: isLoaded,
      gcTime: 0,
      // The screens stay while the next choice is made.
      placeholderData: keepPreviousData,
    },
    startClient,
  )
  const target = choice.isPlaceholderData ? undefined : choice.data

  const pathname = usePathname()
  const [folder = ''] = useSegments()
  const followed = useRef<string>(undefined)
  useEffect(() => {
    if (!target) return
    const isInside = target.startsWith('/main')
    // Later screens of sign-in and onboarding open above the first one, so that she can go back.
    const isEntering = !isInside && target !== followed.current
    followed.current = target
    // A browser's back button still knows the screens that she has left behind.
    const belongsHere = isInside ? !entrances.includes(folder) : target.startsWith(`/${folder}`)
    if (pathname === '/' || isEntering || !belongsHere) openPath(target, { replace: true })
  }, [target, pathname, folder])

  const lastUser = useRef<string>(null)
  useEffect(() => {
    // Until the session has loaded, a missing user means nothing.
    if (!isLoaded) return
    if (lastUser.current && !userId) void noticeSignedOut(lastUser.current)
    lastUser.current = userId
  }, [isLoaded, userId])

  // The second tap of an impatient finger would press whatever the next screen has in this place.
  const left = useRef('/')
  useEffect(() => {
    if (left.current !== '/') touches.rest()
    left.current = pathname
  }, [pathname])

  useEffect(() => {
    void startReporting()
    display.prepare().catch(error => logAppError(error, 'prepareDisplay', '_layout'))
    startBackgroundMessages()
  }, [])

  if (choice.isError) return <StartWait failed onRetry={choice.refetch} />
  return choice.data ? <Slot /> : <StartWait onRetry={onRetry} />
}
