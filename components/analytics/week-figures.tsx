/*
 * Draws one chosen weekday as a chart she can scrub, with cards for that day and for the whole
 * week beneath it. The day's figures are summed up here from the bookings and payments in `query`,
 * while the week's come from a query of their own, so either half can load or fail without the
 * other. The place she touches on the chart lives in `active` and switches the day from its totals
 * to the figures at that hour.
 */
import { useQuery } from '@tanstack/react-query'
import { type ReactNode, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { insightsQuery } from '@/hooks/data/analytics'
import { useUserId } from '@/hooks/data/user'
import type { BookingAnalytics, OtherPayment } from '@/services/money/analytics'
import { formatDisplayTime } from '@/utils/dates'
import { type Cents, cents, formatMoney } from '@/utils/money'
import { Chips } from './chips'
import { chartColors } from './colors'
import { bookingsOfDay, DAYS, hourLabels, summarizeDay } from './figures'
import { MainLineChart } from './line-chart'
import { NotLoaded } from './not-loaded'
import { StatCards } from './stat-cards'
import { useFlash } from './use-flash'

type Query<Data> = { data: Data | undefined; isError: boolean; isFetching: boolean; refetch(): unknown }

/** Shown in place of a figure that hasn't loaded. */
export const standIn = ({ isError }: { isError: boolean }) => (isError ? '–' : '...')

type Props = {
  /**
   * The index of the chosen chip in `DAYS`, starting at 0.
   */
  day: number
  onDayChange(day: number): void
  query: Query<{ bookings: BookingAnalytics[]; payments: OtherPayment[] }>
  /**
   * One moment serves both the sums of the day and the query for the week, so the two halves can't
   * drift apart.
   */
  now: Date
  scopeToggle: ReactNode
}

/** One day hour by hour, compared with the day before, and the figures of the whole week. */
export function WeekFigures({ day, onDayChange, query, now, scopeToggle }: Props) {
  // The touched place on the chart, or undefined when she isn't scrubbing. As 0 is a real place,
  // it has to be compared with undefined and not tested for truth.
  const [active, setActive] = useState<number>()
  const insights = useQuery(insightsQuery(useUserId(), 'week', now))

  // Gives undefined until the query has data, which keeps "not loaded" apart from a day without
  // bookings.
  const read = (weekday: number) => {
    if (!query.data) return undefined
    const { bookings, payments } = query.data
    return summarizeDay(bookingsOfDay(bookings, weekday, now), bookingsOfDay(payments, weekday, now), now)
  }
  // With the first chip `day` is 0, so the day before is read as weekday -1.
  const [today, dayBefore] = [read(day), read(day - 1)]
  // Both days are read at the same place, so a scrubbed hour is compared with that same hour of
  // the day before.
  const at = (one: typeof today) => (active === undefined ? one?.whole : one?.hours[active])
  const shown = at(today)

  // Revenue at the touched place, spread over the places up to and including it: 20000 cents at
  // place 3 are divided by 4, which gives 5000. Rounding keeps it in whole cents.
  const scrubbed =
    active === undefined || !shown ? undefined : cents(Math.round(shown.revenue / (active + 1)))
  // Undefined while she isn't scrubbing, so the first touch and the release cause no flash.
  const flash = useFlash(scrubbed)
  const dollars = (amount: Cents | undefined) =>
    amount === undefined ? standIn(insights) : formatMoney(amount)
  const average = active === undefined ? insights.data?.averageTicket : shown?.averageTicket

  // The day before takes part only if it earned something as a whole. A single hour at 0 within
  // such a day is still compared.
  return (
    <>
      <MainLineChart
        points={
          today?.hours.map(({ revenue }, place) => ({
            label: formatDisplayTime(hourLabels[place] ?? ''),
            value: revenue,
          })) ?? []
        }
        activeIndex={active}
        onActiveIndexChange={setActive}
        currentValue={shown?.revenue ?? standIn(query)}
        previousValue={dayBefore?.whole.revenue ? at(dayBefore)?.revenue : undefined}
        scopeToggle={scopeToggle}
      >
        {!today && query.isError && <NotLoaded what="This day" query={query} />}
      </MainLineChart>
      <Chips labels={DAYS} index={day} onChange={onDayChange} />
      <View style={styles.cards}>
        <StatCards
          inset={2 * spacing.xl}
          stats={[
            {
              label: 'Appointments',
              value: String(shown?.completed ?? standIn(query)),
              color: chartColors.line,
              caption: 'Completed',
            },
            {
              label: 'Hourly Rate',
              value: dollars(scrubbed ?? insights.data?.hourlyRate),
              color: flash ?? chartColors.rise,
              caption: 'per hour',
            },
            {
              label: 'Avg Booking',
              value: dollars(average),
              color: chartColors.average,
              caption: 'per service',
            },
          ]}
        />
        <StatCards
          inset={2 * spacing.xl}
          stats={[
            {
              label: 'Revenue',
              value: dollars(insights.data?.revenue),
              color: chartColors.rise,
              caption: 'full week',
            },
            {
              label: 'Appointments',
              value: String(insights.data?.appointments ?? standIn(insights)),
              color: chartColors.line,
              caption: 'full week',
            },
          ]}
        />
        {!insights.data && insights.isError && <NotLoaded what="This week" query={insights} />}
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  cards: { gap: spacing.s, paddingHorizontal: spacing.xl },
})
