import { createStore } from '@/utils/store'
import { supabase } from './supabase'

/** Whether changes are reported as they happen. Otherwise the screens have to ask. */
export const liveConnection = createStore(false)

type Listener = {
  /**
   * An appointment was added, changed or deleted. A deleted one may have been somebody else's: only its id is known.
   */
  onAppointment(appointmentId: string, isDeleted: boolean): void
  /** Her blocked-out time has changed. */
  onTimeOff(): void
  /** The connection is there, for the first time or again. What changed before is not reported. */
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
      // A channel stays silent while another of its name is just closing.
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
        // The server closes it for good when its token has run out, as on a phone that slept.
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
