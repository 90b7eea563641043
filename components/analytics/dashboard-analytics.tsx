/*
 * Shows a week or a month as a total and a bar chart, either in money or in appointments. The
 * scope picks one of two queries, while the tab only picks other fields of the same figures, so
 * changing the tab loads nothing. Those figures become bars, and the bars give the total, the
 * empty state and the chart. Pressing a bar opens the analytics path with its index and scope,
 * which is why the order of the figures matters.
 */
import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { openPath } from '@/actions/open-path'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { figuresQuery, type Scope } from '@/hooks/data/analytics'
import { useUserId } from '@/hooks/data/user'
import { useDashboardColors } from '@/hooks/use-dashboard-colors'
import { useMinute } from '@/hooks/use-minute'
import type { PeriodFigures } from '@/services/money/analytics'
import { cents, formatMoney, fromDollars } from '@/utils/money'
import { FilterTabsComponent } from '../ui/lists/filter-tabs'
import { Loading } from '../ui/states/loading'
import { ThemedText } from '../ui/text/themed-text'
import { AnalyticsBarChart, type Bar } from './bar-chart'
import { DAYS } from './figures'
import { NotLoaded } from './not-loaded'
import { OneLine } from './one-line'
import { ScopeSwitch } from './scope-switch'

type Tab = 'earnings' | 'appointments'

const tabs: { key: Tab; label: string }[] = [
  { key: 'earnings', label: 'Earnings' },
  { key: 'appointments', label: 'Appointments' },
]

/**
 * Appointments are plain counts and need only String; earnings are formatted as money.
 */
const formats = { earnings: (value: number) => formatMoney(cents(value)), appointments: String }
/**
 * The order matches the pair in toBars: first what has come in, then what is expected.
 */
const legends = { earnings: ['Earned', 'Expected'], appointments: ['Completed', 'Scheduled'] } as const

/**
 * Bars are named by position, so the week's figures have to come in the order of DAYS. In the
 * month scope, position 2 becomes "Week 3".
 */
const toBars = (figures: PeriodFigures[], scope: Scope, tab: Tab): Bar[] =>
  figures.map(({ earned, expected, completed, scheduled }, place) => {
    // The tab decides here which two fields count as solid and faint; the chart itself doesn't
    // know what it is showing.
    const [actual, projected] = tab === 'earnings' ? [earned, expected] : [completed, scheduled]
    return {
      name: (scope === 'week' && DAYS[place]) || `Week ${place + 1}`,
      actual,
      projected,
      actualText: formats[tab](actual),
      projectedText: formats[tab](projected),
    }
  })

/** The scope switch and the gap beside it. */
const switchWidth = 150

/** What this week or month brings in, as a bar chart. Pressing a bar opens the details. */
export function DashboardAnalytics() {
  const [scope, setScope] = useState<Scope>('week')
  const [tab, setTab] = useState<Tab>('earnings')
  const { width: windowWidth } = useWindowDimensions()
  const userId = useUserId()
  const { background, accent } = useDashboardColors()
  const now = useMinute()
  // Hooks must run in the same order on each render, so both queries are called whichever scope is
  // chosen. This also means the other scope is usually loaded by the time she switches.
  const queries = {
    week: useQuery(figuresQuery(userId, 'week', now)),
    month: useQuery(figuresQuery(userId, 'month', now)),
  }
  const query = queries[scope]
  // The chart needs its width as a number. The window counts up to 1320, less the margins on both
  // sides, of which spacing.xl is the card's own padding; Math.max keeps a very narrow window from
  // giving a negative width.
  const width = Math.max(0, Math.min(windowWidth, 1320) - 2 * (spacing.l + spacing.xl))

  // Stays undefined until there is data. After a failed refetch the earlier data still gives bars,
  // so the error notice appears only when there is nothing to draw.
  const bars = query.data && toBars(query.data, scope, tab)
  // Adds up only what has come in: with 3 completed and 5 scheduled, a bar adds 3. It is undefined
  // rather than 0 before loading, so the card shows dots instead of a false zero.
  const total = bars?.reduce((sum, { actual }) => sum + actual, 0)
  const [actualName, projectedName] = legends[tab]
  // Replaces the chart when no bar has an amount above 0, expected ones included.
  const empty = tab === 'earnings' ? `No revenue this ${scope}` : 'No appointments scheduled'

  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <View style={styles.total}>
          <OneLine size={26} room={width - switchWidth} style={styles.amount}>
            {total === undefined ? (query.isError ? '–' : '...') : formats[tab](total)}
          </OneLine>
          <ThemedText type="small">
            Total {scope === 'week' ? 'Weekly' : 'Monthly'} {tab === 'earnings' ? 'Revenue' : 'Appointments'}
          </ThemedText>
        </View>
        <ScopeSwitch scope={scope} onChange={setScope} color={Colors.textPrimary} />
      </View>
      <View style={styles.graph}>
        <View style={styles.legend}>
          <View style={[styles.swatch, { backgroundColor: accent }]} />
          <ThemedText type="caption">{actualName}</ThemedText>
          {/* The same colour at 30%, like the faint bars. */}
          <View style={[styles.swatch, styles.secondSwatch, { backgroundColor: `${accent}4d` }]} />
          <ThemedText type="caption">{projectedName}</ThemedText>
        </View>
        {!bars ? (
          <View style={styles.middle}>
            {query.isError ? <NotLoaded what="These figures" query={query} /> : <Loading />}
          </View>
        ) : bars.some(({ actual, projected }) => actual > 0 || projected > 0) ? (
          <AnalyticsBarChart
            bars={bars}
            width={width}
            leastScale={tab === 'earnings' ? fromDollars(1) : 1}
            colors={{ top: background, bottom: accent }}
            describe={bar =>
              `${bar.name}, ${bar.actualText} ${actualName.toLowerCase()}, ${bar.projectedText} ${projectedName.toLowerCase()}`
            }
            onBarPress={index =>
              openPath('/main/dashboard/analytics', { params: { day: String(index), scope } })
            }
          />
        ) : (
          <View style={styles.middle}>
            <ThemedText type="small">{empty}</ThemedText>
          </View>
        )}
      </View>
      <FilterTabsComponent
        variant="segmented"
        glassEffect={false}
        items={tabs}
        activeKey={tab}
        onChange={setTab}
      />
    </View>
  )
}

/**
 * The graph is 20 higher than the chart's 250 because the bar names hang below the baseline. The
 * legend is positioned absolutely, so it lies over the top of the chart instead of pushing it
 * down. The middle block is as high as the chart, so the card keeps its size while loading.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.l, padding: spacing.xl, borderRadius: radius.l, backgroundColor: Colors.background },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  total: { flex: 1 },
  amount: { fontWeight: '700' },
  graph: { height: 270 },
  legend: { position: 'absolute', flexDirection: 'row', alignItems: 'center', gap: 6 },
  swatch: { width: 18, height: 10, borderRadius: 4 },
  secondSwatch: { marginLeft: 10 },
  middle: { height: 250, alignItems: 'center', justifyContent: 'center' },
})
