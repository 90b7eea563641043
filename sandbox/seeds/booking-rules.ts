/*
 * Seeds when she works and on what terms: opening hours with their breaks, time off, booking
 * preferences, policies, tips and fees. Hours and time off come from the same functions that the
 * planned calendar uses, so with the same `now` the appointments fall within them.
 */
import { openingHours, timeOff } from './calendar'
import { depositDollars, depositFromDollars } from './payments'
import { nth, type Studio } from './shared'

export async function seedBookingRules({ server, userId: user_id, now, insert }: Studio) {
  const week = openingHours(now)
  // `breaks` is no column here. Its entries go into a table of their own below, linked through the
  // returned ids by position.
  const { data } = await server
    .from('business_hours')
    .insert(week.map(({ breaks, ...hours }) => ({ ...hours, user_id })))
    .select('id')
    .throwOnError()
  await insert(
    'break_hours',
    week.flatMap(({ breaks }, place) =>
      breaks.map(pause => ({ ...pause, business_hour_id: nth(data, place).id })),
    ),
  )
  const { start, end } = timeOff(now)
  await insert('vacation_hours', [
    { user_id, start_time: start.toISOString(), end_time: end.toISOString(), reason: 'Color class' },
  ])

  await insert('booking_preferences', [
    { user_id, auto_approve: false, require_payment_info: true, advance_booking_time: 4 },
  ])
  // The deposit figures come from the payments seed, so the policy can't drift from them.
  await insert('policies', [
    {
      user_id,
      late_policy: 'After 15 minutes I may have to shorten or move your appointment.',
      cancellation_policy: 'Plans change. Please tell me at least a day ahead.',
      no_show_policy: '',
      deposit_policy: `From $${depositFromDollars} I ask for a deposit. It counts toward the price.`,
      deposit_enabled: true,
      deposit_fee_type: 'flat',
      deposit_fee_amount: depositDollars,
      cancellation_enabled: true,
      cancellation_fee_amount: 50,
    },
  ])
  await insert('tipping_settings', [{ user_id, enabled: true, tipping_method: 'in_app' }])
  await insert('transaction_fee_preferences', [{ user_id, fee_type: 1 }])
}
