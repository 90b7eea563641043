/*
 * Lists clients with their spending, tips and visits, and opens one row at a time. Nothing is
 * sorted here: the rank in the tag is the position in the list, so the query has to deliver the
 * clients in order of value. The scope changes which visits are counted in the row and where the
 * tip figures go, but not which clients appear or their order.
 */
import { useQuery } from '@tanstack/react-query'
import { format } from 'date-fns/format'
import { useState } from 'react'
import { ActivityIndicator } from 'react-native'
import { Colors } from '@/constants/colors'
import { clientRankingQuery, type Scope } from '@/hooks/data/analytics'
import { useUserId } from '@/hooks/data/user'
import type { ClientAnalytics } from '@/services/money/analytics'
import { createDateFromParts } from '@/utils/dates'
import { cents, formatMoney } from '@/utils/money'
import { chartColors } from './colors'
import { NotLoaded } from './not-loaded'
import { NothingHere, Panel, PanelRow, rowInset } from './panel'
import { type Stat, StatCards } from './stat-cards'

const heading = { title: 'Client Analytics', subtitle: 'Ranked by lifetime value' }

/** Her clients, ranked by what they have spent. */
export function ClientsPanel({ scope }: { scope: Scope }) {
  const query = useQuery(clientRankingQuery(useUserId()))
  const [openId, setOpenId] = useState<number>()
  const clients = query.data
  // Checks for data before the error, so a list that has loaded stays on show when a later refetch
  // fails.
  if (!clients) {
    return (
      <Panel {...heading}>
        {query.isError ? (
          <NotLoaded what="Your clients" query={query} />
        ) : (
          <ActivityIndicator size="small" color={Colors.primary} />
        )}
      </Panel>
    )
  }
  const total = cents(clients.reduce((sum, { totalSpent }) => sum + totalSpent, 0))
  // Taken over the whole list rather than from the first client, so no share exceeds 1 whatever
  // the order. The floor of 100 avoids dividing by zero when nobody has spent anything.
  const most = Math.max(100, ...clients.map(({ totalSpent }) => totalSpent))
  return (
    <Panel {...heading} badge={formatMoney(total, { short: true })} isAmount>
      {!clients.length && <NothingHere text="No client analytics found yet." />}
      {clients.map((client, place) => (
        <PanelRow
          key={client.id}
          name={client.client}
          about={
            scope === 'week' ? `${client.weekBookings} this week` : `${client.monthBookings} month visits`
          }
          trend={trends[client.tipTrend] ?? stable}
          amount={client.totalSpent}
          tag={{ text: `#${place + 1} value`, color: chartColors.line }}
          share={client.totalSpent / most}
          details={scope === 'week' ? detailsInWeek(client) : [lastVisit(client), ...tipStats(client, green)]}
          isOpen={client.id === openId}
          onPress={() => setOpenId(client.id === openId ? undefined : client.id)}
        >
          {scope === 'week' && <StatCards stats={tipStats(client)} inset={rowInset} />}
        </PanelRow>
      ))}
    </Panel>
  )
}

const { rise: green, fall: red } = chartColors

const stable = { text: 'Stable', color: '#94A3B8' }
/**
 * Only these two trends have an entry; the lookup gives undefined for others, and the row falls
 * back to stable.
 */
const trends: Record<string, { text: string; color: string }> = {
  up: { text: 'Uptrend', color: green },
  down: { text: 'Downtrend', color: red },
}

/**
 * Stands in where there is no value, so that it isn't mistaken for a zero.
 */
const none = '–'

const lastVisit = (client: ClientAnalytics): Stat => ({
  label: 'Last Visit',
  value: client.lastVisit ? format(createDateFromParts(client.lastVisit, ''), 'MMM d') : none,
})

/**
 * The colour applies to the average tip alone; the month details pass green, the week cards pass
 * none. The tip rate is stored as a fraction, so 0.256 shows as 26%.
 */
const tipStats = (client: ClientAnalytics, color?: string): Stat[] => [
  { label: 'Avg Tip', value: formatMoney(client.avgTip), color },
  { label: 'Tip Rate', value: `${Math.round(client.tipFrequency * 100)}%` },
  { label: 'Lifetime', value: String(client.totalBookings) },
]

/**
 * Leaves out the tip figures, which stand in cards on the row in this scope. The estimate
 * multiplies average tip, bookings and tip rate: 500 × 20 × 0.4 = 4000. Without bookings the
 * average visit shows a dash instead of dividing by zero.
 */
function detailsInWeek(client: ClientAnalytics): Stat[] {
  const { avgTip, tipFrequency, totalBookings, totalSpent } = client
  return [
    lastVisit(client),
    { label: 'Monthly Visits', value: String(client.monthBookings) },
    {
      label: 'Est. Tip Total',
      value: formatMoney(cents(Math.round(avgTip * totalBookings * tipFrequency))),
      color: green,
    },
    {
      label: 'Avg Visit Value',
      value: totalBookings ? formatMoney(cents(Math.round(totalSpent / totalBookings))) : none,
    },
  ]
}
