import { type BusinessHoursByWeekday, weekdays } from '@/utils/business-hours'
import { isLike, isRecord } from '@/utils/records'
import { type BusinessHoursMap, DAYS_OF_WEEK, type DayHours, newDay, toHoursMap } from '@/utils/weekly-hours'
import { keptUnder } from '../backend/last-answer'
import { operationsOf } from '../backend/operation'
import { type Row, supabase } from '../backend/supabase'

const operation = operationsOf('businessHours')

/** Time that she has blocked out. */
export type VacationBlock = Row<'vacation_hours'>

/** Her opening hours and breaks. A weekday without a row is closed. */
export const fetchBusinessHours = (userId: string): Promise<BusinessHoursByWeekday> =>
  operation('fetchBusinessHours', { userId }, async () => {
    const { data } = await supabase
      .from('business_hours')
      .select(
        `id, user_id, day_of_week, start_time, end_time,
        breaks:break_hours(id, business_hour_id, start_time, end_time)`,
      )
      .eq('user_id', userId)
      .order('start_time', { referencedTable: 'breaks' })
      .throwOnError()
    const open = new Map(data.map(({ day_of_week, ...day }) => [day_of_week.toLowerCase(), day]))
    return Object.fromEntries(
      weekdays.map(weekday => {
        const day = open.get(weekday)
        return [weekday, day ? { isOpen: true, ...day } : { isOpen: false }]
      }),
    )
  })

/** The phone only keeps the days on which she is open. */
export const lastBusinessHours = keptUnder<BusinessHoursByWeekday, BusinessHoursMap>(
  'userBusinessHours',
  stored => {
    if (!isRecord(stored)) return undefined
    const hoursOf = (day: unknown) => (isDay(day) ? day : null)
    return Object.fromEntries(DAYS_OF_WEEK.map(day => [day, hoursOf(stored[day])])) as BusinessHoursMap
  },
  week => Object.fromEntries(Object.entries(toHoursMap(week)).filter(([, hours]) => hours !== null)),
)

const isDay = (day: unknown): day is DayHours => {
  const { breaks, ...period } = newDay
  return isLike(newDay, day) && day.breaks.every(pause => isLike(period, pause))
}

/** Saves the days that she has changed, all of them or none. Null closes a day. */
export const saveBusinessHours = (userId: string, days: Partial<BusinessHoursMap>): Promise<void> =>
  operation('saveBusinessHours', { userId }, async () => {
    await supabase.rpc('save_business_hours', { p_days: days }).throwOnError()
  })

/** Blocked-out time that touches this period, even if it begins earlier or ends later. */
export const fetchVacationHours = (
  userId: string,
  { from, to }: { from: Date; to: Date },
): Promise<VacationBlock[]> =>
  operation('fetchVacationHours', { userId }, async () => {
    const { data } = await supabase
      .from('vacation_hours')
      .select()
      .eq('user_id', userId)
      .lte('start_time', to.toISOString())
      .gte('end_time', from.toISOString())
      .order('start_time')
      .throwOnError()
    return data
  })
