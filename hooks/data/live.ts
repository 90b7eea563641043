import { useEffect } from 'react'
import { eventEmitter } from '@/services/backend/events'
import { followChanges } from '@/services/backend/live-changes'
import { breadcrumb, logAppError } from '@/services/backend/log'
import { supabase } from '@/services/backend/supabase'
import { holdsAppointment, refreshAppointments, rereadAppointments } from './appointments'
import { isInInbox, refreshInbox, rereadInbox } from './inbox'
import { hasSavedSince } from './query-client'
import { refreshVacationHours } from './vacation-hours'

/** The services of an appointment are written right after it, and one change rarely comes alone. */
const collectingMs = 700

/** What she saves here is reported at the latest this long after it was saved. */
const echoMs = 3_000

/** Keeps what the screens show of her calendar current, whoever changes it and where. */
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
        void rereadAppointments(userId, [...changed], isNews)
        void rereadInbox(userId, [...changed])
        timer = undefined
        isNews = false
        changed.clear()
      }, collectingMs)
    },
    onTimeOff: () => void refreshVacationHours(userId),
    onConnect() {
      void refreshAppointments(userId)
      void refreshInbox(userId)
      void refreshVacationHours(userId)
    },
  })
  return () => {
    clearTimeout(timer)
    stopFollowing()
  }
}

/** Used once in the app: one channel reports everything. */
export function useLiveChanges(userId: string | null): void {
  useEffect(() => {
    let hasEnded = false
    let stop: (() => void) | undefined
    async function follow() {
      breadcrumb('SupabaseProvider: Setting up realtime auth')
      try {
        // A channel that opens without her token hears nothing.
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

  useEffect(() => {
    if (!userId) return
    const listeners = [
      eventEmitter.addListener('appointmentUpdated', () => void refreshAppointments(userId)),
      eventEmitter.addListener('refreshAppointments', () => void refreshAppointments(userId)),
      eventEmitter.addListener('refreshAppointments', () => void refreshInbox(userId)),
      eventEmitter.addListener('appointmentCreated', () => void refreshInbox(userId)),
      eventEmitter.addListener('vacationHoursUpdated', () => void refreshVacationHours(userId)),
    ]
    return () => {
      for (const listener of listeners) listener.remove()
    }
  }, [userId])
}
