import { createStore } from '@/utils/store'
import { supabase } from './supabase'

/** Whether changes are reported as they happen. Otherwise the screens have to ask. */
export const liveConnection = createStore(false)

type Listener = {
  /**
   * An appointment was added, changed or deleted. Of a deleted one only the id is known, so it may have been somebody
   * else's.
   */
  onAppointment(appointmentId: string, isDeleted: boolean): void
  /** Her blocked-out time has changed. */
  onTimeOff(): void
  /** The channel has connected, for the first time or again. Changes from before are not reported. */
  onConnect(): void
}

const reopenMs = 2_000

let opened = 0

/** Reports what changes in her calendar, on this phone or elsewhere, until the returned function is called. */
export function followChanges(userId: string, { onAppointment, onTimeOff, onConnect }: Listener) {
  const ofHers = (table: string) =>
    ({ event: '*', schema: 'api', table, filter: `user_id=eq.${userId}` }) as const
  let hasEnded = false
  let timer: ReturnType<typeof setTimeout>

  const open = () =>
    supabase
      // A channel stays silent while an earlier one of the same name is still closing.
      .channel(`calendar_${userId}_${opened++}`)
      .on<{ appointment_id: number }>(
        'postgres_changes',
        ofHers('appointments'),
        ({ eventType, new: row, old }) => {
          const isDeleted = eventType === 'DELETE'
          onAppointment(String((isDeleted ? old : row).appointment_id), isDeleted)
        },
      )
      .on('postgres_changes', ofHers('vacation_hours'), onTimeOff)
      .subscribe(status => {
        if (hasEnded) return
        const isConnected = status === 'SUBSCRIBED'
        if (isConnected && !liveConnection.get()) onConnect()
        liveConnection.set(isConnected)
        // The server closes the channel for good when its token has expired, for instance while the phone was asleep.
        if (status === 'CLOSED') timer = setTimeout(() => (channel = open()), reopenMs)
      })

  let channel = open()
  return () => {
    hasEnded = true
    liveConnection.set(false)
    clearTimeout(timer)
    void supabase.removeChannel(channel)
  }
}
