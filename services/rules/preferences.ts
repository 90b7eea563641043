import { isLike } from '@/utils/records'
import { readEntry, writeEntry } from '../backend/device-store'
import { operationsOf } from '../backend/operation'
import { type Row, supabase } from '../backend/supabase'

const operation = operationsOf('bookingPreferences')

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

const columns =
  'auto_approve, scheduling_strategy, require_payment_info, advance_booking_months, advance_booking_time, time_slot_interval'

const copyKey = 'bookingPreferences'

/** For the first sight in the setup guide: without a row she hasn't chosen yet. */
const keepCopy = (row: BookingPreferences | null) => writeEntry(copyKey, row ?? {})

export async function recallBookingPreferences(): Promise<BookingPreferences | undefined> {
  const copy = await readEntry(copyKey)
  return isLike(defaultPreferences, copy) ? copy : undefined
}

export const fetchBookingPreferences = (userId: string): Promise<BookingPreferences> =>
  operation('fetchBookingPreferences', { userId }, async () => {
    const { data } = await supabase
      .from('booking_preferences')
      .select(columns)
      .eq('user_id', userId)
      .maybeSingle()
      .throwOnError()
    await keepCopy(data)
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
    await keepCopy(data)
    return data
  })

/** The defaults are her choice from now on, unless she has made another one. */
export const acceptDefaultPreferences = (userId: string): Promise<void> =>
  operation('acceptDefaultPreferences', { userId }, async () => {
    await supabase
      .from('booking_preferences')
      .upsert({ user_id: userId }, { ignoreDuplicates: true })
      .throwOnError()
  })
