import { createStore } from '@/utils/store'
import { supabase } from './supabase'

/** Whether changes are told as they happen. Without it, what is shown has to be asked for. */
export const liveConnection = createStore(false)

type Listener = {
  /** It was made, changed or deleted. A deleted one may have been somebody else's: only its id is told. */
  onAppointment(appointmentId: string, isDeleted: boolean): void
  /** Her blocked-out time is another now. */
  onTimeOff(): void
  /** The connection stands, for the first time or again. What changed without it is never told. */
  onConnect(): void
}

const reopenMs = 2_000

let opened = 0

/** Tells what changes in her calendar, on this phone or elsewhere, until the result is called. */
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
