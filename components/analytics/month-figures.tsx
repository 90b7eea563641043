/*
 * Loads the month's figures and shows them as a chart with three cards below. Touching the chart
 * sets a day here, which replaces the month's totals in the heading and in the first two cards,
 * while the average stays that of the month. The chosen week belongs to the parent and is only
 * passed on to the chips, so it doesn't affect these figures.
 */
import { useQuery } from '@tanstack/react-query'
import { format } from 'date-fns/format'
import { type ReactNode, useState } from 'react'
import { View } from 'react-native'
import { spacing } from '@/constants/layout'
import { insightsQuery } from '@/hooks/data/analytics'
import { useUserId } from '@/hooks/data/user'
import { createDateFromParts } from '@/utils/dates'
import { type Cents, cents, formatMoney } from '@/utils/money'
import { Chips } from './chips'
import { chartColors } from './colors'
import { weeks } from './figures'
import { MainLineChart } from './line-chart'
import { NotLoaded } from './not-loaded'
import { StatCards } from './stat-cards'
import { useFlash } from './use-flash'
import { standIn } from './week-figures'

/**
 * `week` is an index into `weeks`, starting at 0.
 */
type Props = { week: number; onWeekChange(week: number): void; now: Date; scopeToggle: ReactNode }

/** The month so far, day by day. The chosen week decides which bookings are listed below. */
export function MonthFigures({ week, onWeekChange, now, scopeToggle }: Props) {
  // Undefined stands for the whole month. The chart reports only indexes, so once a day has been
  // touched there is always one selected until this unmounts.
  const [active, setActive] = useState<number>()
  const query = useQuery(insightsQuery(useUserId(), 'month', now))
  const { data } = query
  const days = data?.days ?? []
  // Undefined as well when newly loaded data has no such day, and then the month's totals are
  // shown again.
  const point = active === undefined ? undefined : days[active]
  const shown = point ?? data
  // Without a selected day there is no amount to flash, and the revenue card keeps its usual
  // colour.
  const flash = useFlash(point?.revenue)
  // Compares with undefined because zero is a real amount and has to be formatted as one.
  const dollars = (amount: Cents | undefined) => (amount === undefined ? standIn(query) : formatMoney(amount))

  return (
    <>
      <MainLineChart
        points={days.map(({ date, revenue }) => ({
          label: format(createDateFromParts(date, ''), 'MMM d'),
          value: revenue,
        }))}
        activeIndex={active}
        onActiveIndexChange={setActive}
        currentValue={shown?.revenue ?? standIn(query)}
        previousValue={active === undefined ? data?.previousRevenue || undefined : days[active - 1]?.revenue}
        scopeToggle={scopeToggle}
      >
        {!data && query.isError && <NotLoaded what="This month" query={query} />}
      </MainLineChart>
      <Chips labels={weeks} index={week} onChange={onWeekChange} />
      <View style={{ paddingHorizontal: spacing.xl }}>
        <StatCards
          inset={2 * spacing.xl}
          stats={[
            {
              label: 'Appointments',
              value: String(shown?.appointments ?? standIn(query)),
              color: chartColors.line,
              caption: 'this period',
            },
            {
              label: 'Revenue',
              value: dollars(shown?.revenue),
              color: flash ?? chartColors.rise,
              caption: 'realized',
            },
            {
              label: 'Avg Per Day',
              value: dollars(data && cents(Math.round(data.revenue / Math.max(1, days.length)))),
              color: chartColors.average,
              caption: 'period avg',
            },
          ]}
        />
      </View>
    </>
  )
}
