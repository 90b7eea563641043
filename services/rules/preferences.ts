import { operationsOf } from '../backend/operation'
import { type Row, supabase } from '../backend/supabase'

/** How clients may book her. */
export type BookingPreferences = Omit<Row<'booking_preferences'>, 'user_id'>

/** What holds until she has chosen otherwise; the table makes new rows the same. */
export const defaultPreferences: BookingPreferences = {
  auto_approve: true,
  scheduling_strategy: 'flexible',
  require_payment_info: false,
  advance_booking_months: 3,
  advance_booking_time: 0,
  time_slot_interval: '30',
}

export const fetchBookingPreferences = (userId: string): Promise<BookingPreferences> =>
  operationsOf('bookingPreferences')('fetchBookingPreferences', { userId }, async () => {
    const { data } = await supabase
      .from('booking_preferences')
      .select(
        'auto_approve, scheduling_strategy, require_payment_info, advance_booking_months, advance_booking_time, time_slot_interval',
      )
      .eq('user_id', userId)
      .maybeSingle()
      .throwOnError()
    return data ?? defaultPreferences
  })
