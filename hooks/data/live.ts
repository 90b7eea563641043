import { useEffect } from 'react'
import { followChanges } from '@/services/backend/live-changes'
import { breadcrumb, logAppError } from '@/services/backend/log'
import { supabase } from '@/services/backend/supabase'
import { holdsAppointment } from './appointments'
import { refreshMoney } from './balance'
import { refreshAttempts } from './charges'
import { isInInbox, showAllChanged, showChanged } from './inbox'
import { hasSavedSince } from './query-client'
import { refreshVacationHours } from './vacation-hours'

/** Waits this long for more changes, as the services of an appointment are saved right after it. */
const collectingMs = 700

/** Her own saves come back over the live channel within this time. */
const echoMs = 3_000

/** Refreshes appointments and blocked-out time whenever they change, on this device or elsewhere. */
function keepCalendarCurrent(userId: string): () => void {
  const changed = new Set<string>()
  let isNews = false
  let timer: ReturnType<typeof setTimeout> | undefined
  const stopFollowing = followChanges(userId, {
    onAppointment(id, isDeleted) {
      if (isDeleted && !holdsAppointment(userId, id) && !isInInbox(userId, id)) return
      changed.add(id)
      isNews ||= !hasSavedSince(Date.now() - echoMs)
      timer ??= setTimeout(() => {
        showChanged(userId, [...changed], isNews)
        // A client's payment also changes its appointment. What she charges herself is refreshed by the charge.
        if (isNews) {
          refreshMoney(userId)
          void refreshAttempts(userId)
        }
        timer = undefined
        isNews = false
        changed.clear()
      }, collectingMs)
    },
    onTimeOff: () => void refreshVacationHours(userId),
    onConnect() {
      showAllChanged(userId)
      void refreshVacationHours(userId)
    },
  })
  return () => {
    clearTimeout(timer)
    stopFollowing()
  }
}

/** Listens for changes by anybody. The app uses this hook once, for all screens. */
export function useLiveChanges(userId: string | null): void {
  useEffect(() => {
    let hasEnded = false
    let stop: (() => void) | undefined
    async function follow() {
      breadcrumb('SupabaseProvider: Setting up realtime auth')
      try {
        // Without her token, the channel would open but report nothing.
        await supabase.realtime.setAuth()
      } catch (error) {
        void logAppError(error, 'setRealTimeAuth', 'SupabaseProvider', userId)
      }
      if (userId && !hasEnded) stop = keepCalendarCurrent(userId)
    }
    void follow()
    return () => {
      hasEnded = true
      stop?.()
    }
  }, [userId])
}
