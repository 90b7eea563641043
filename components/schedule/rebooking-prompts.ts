/*
 * Passes the appointments of yesterday and today to the sending service at each new minute, and
 * refreshes the text balance if something was sent.
 */
import { subDays } from 'date-fns/subDays'
import { useEffect } from 'react'
import { useCalendar } from '@/hooks/data/appointments'
import { refreshTextBalance } from '@/hooks/data/texts'
import { useUserId } from '@/hooks/data/user'
import { useMinute } from '@/hooks/use-minute'
import { sendRebookingPrompts } from '@/services/messages/rebooking-prompts'
import { formatDateForDB } from '@/utils/dates'

/** Every minute, invites clients whose visit has just ended to book again. */
export function useRebookingPrompts(): void {
  const userId = useUserId()
  const now = useMinute()
  // At 00:10 on 4 June this spans 3 to 4 June, so a visit that ended just before midnight is still
  // included.
  const days = { from: formatDateForDB(subDays(now, 1)), to: formatDateForDB(now) }
  const { data: appointments } = useCalendar(days, undefined, { inBackground: true })
  useEffect(() => {
    if (!appointments) return
    const end = new AbortController()
    sendRebookingPrompts(userId, appointments, end.signal)
      .then(hasSent => (hasSent ? refreshTextBalance(userId) : undefined))
      .catch(() => {})
    // Stops the previous run before the next one starts.
    return () => end.abort()
  }, [userId, appointments, now])
}
