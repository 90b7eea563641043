import { addMonths } from 'date-fns/addMonths'
import { endOfMonth } from 'date-fns/endOfMonth'
import { startOfMonth } from 'date-fns/startOfMonth'
import { useIsFocused } from 'expo-router'
import { useEffect } from 'react'
import { takeOutOfCalendar, useCalendar } from '@/hooks/data/appointments'
import { useUserId } from '@/hooks/data/user'
import { useMinute } from '@/hooks/use-minute'
import { useTimeZone } from '@/hooks/use-time-zone'
import { scheduleReminders, subscribeToCancellations } from '@/services/appointments/reminders'
import { formatDateForDB } from '@/utils/dates'

/** Sets the phone to remind her ten minutes before each appointment of this month and the next. */
export function useReminders(): void {
  const userId = useUserId()
  useEffect(() => subscribeToCancellations(id => takeOutOfCalendar(userId, id)), [userId])
  const thisMonth = startOfMonth(useMinute())
  useRemindersOf(thisMonth)
  useRemindersOf(addMonths(thisMonth, 1))
}

/** Each month has its own reminders, so that they still work for one if the other can't be read. */
function useRemindersOf(month: Date): void {
  const userId = useUserId()
  // Set them again when she comes back, since a log-out that failed has removed them all.
  const isFocused = useIsFocused()
  const timeZone = useTimeZone()
  const [from, to] = [formatDateForDB(month), formatDateForDB(endOfMonth(month))]
  const { data: appointments } = useCalendar({ from, to }, undefined, { inBackground: true })
  useEffect(() => {
    if (appointments) scheduleReminders(userId, { from, to }, appointments).catch(() => {})
  }, [isFocused, timeZone, userId, from, to, appointments])
}
