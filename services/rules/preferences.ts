import { isLike } from '@/utils/records'
import { keptUnder } from '../backend/last-answer'
import { operationsOf } from '../backend/operation'
import { type Row, supabase } from '../backend/supabase'

const operation = operationsOf('bookingPreferences')

/** Her rules for online bookings, such as how far ahead clients can book. */
export type BookingPreferences = Omit<Row<'booking_preferences'>, 'user_id'>

/** These apply until she changes them. The database gives new rows the same values. */
const defaultPreferences: BookingPreferences = {
  auto_approve: true,
  scheduling_strategy: 'flexible',
  require_payment_info: false,
  advance_booking_months: 3,
  advance_booking_time: 0,
  time_slot_interval: '30',
}

const columns =
  'auto_approve, scheduling_strategy, require_payment_info, advance_booking_months, advance_booking_time, time_slot_interval'

export const lastBookingPreferences = keptUnder<BookingPreferences>('bookingPreferences', stored =>
  isLike(defaultPreferences, stored) ? stored : undefined,
)

export const fetchBookingPreferences = (userId: string): Promise<BookingPreferences> =>
  operation('fetchBookingPreferences', { userId }, async () => {
    const { data } = await supabase
      .from('booking_preferences')
      .select(columns)
      .eq('user_id', userId)
      .maybeSingle()
      .throwOnError()
    return data ?? defaultPreferences
  })

export const saveBookingPreferences = (
  userId: string,
  changes: Partial<BookingPreferences>,
): Promise<BookingPreferences> =>
  operation('saveBookingPreferences', { userId }, async () => {
    const { data } = await supabase
      .from('booking_preferences')
      .upsert({ ...changes, user_id: userId })
      .select(columns)
      .single()
      .throwOnError()
    return data
  })

/** Saves the defaults as her choice, unless she has already made one. */
export const acceptDefaultPreferences = (userId: string): Promise<void> =>
  operation('acceptDefaultPreferences', { userId }, async () => {
    await supabase
      .from('booking_preferences')
      .upsert({ user_id: userId }, { ignoreDuplicates: true })
      .throwOnError()
  })
