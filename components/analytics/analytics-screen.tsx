/*
 * Renders the details of one weekday or one week of the month and lets her move between both
 * scopes in place. The props only seed the state; afterwards the scope switch and the figures
 * component change it. One bookings query serves the week figures and the bookings panel, which
 * gets just the bookings of the chosen index, while the clients panel depends on the scope alone.
 */
import { useQuery } from '@tanstack/react-query'
import { useHeaderHeight } from 'expo-router/react-navigation'
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { bookingsQuery, type Scope } from '@/hooks/data/analytics'
import { useUserId } from '@/hooks/data/user'
import { useMinute } from '@/hooks/use-minute'
import { BookingsPanel } from './bookings-panel'
import { ClientsPanel } from './clients-panel'
import { chartColors } from './colors'
import { bookingsOfDay, bookingsOfWeek } from './figures'
import { MonthFigures } from './month-figures'
import { ScopeSwitch } from './scope-switch'
import { WeekFigures } from './week-figures'

type Props = {
  scope: Scope
  /** The weekday, or the week of the month, counted from 0. */
  index: number
}

/**
 * The highest index in each scope: seven weekdays and four weeks, counted from 0.
 */
const lastIndex = { week: 6, month: 3 }

/** What this week or month brought in: over time, by booking and by client. */
export function AnalyticsDetail(opened: Props) {
  const [scope, setScope] = useState(opened.scope)
  const [chosen, setChosen] = useState(opened.index)
  const now = useMinute()
  const query = useQuery(bookingsQuery(useUserId(), now))
  const headerHeight = useHeaderHeight()
  const { bottom } = useSafeAreaInsets()

  // Limits the index she arrived with, so 6 in the month scope becomes 3. Only the upper end is
  // limited, so the opening index must be 0 or more.
  const index = Math.min(chosen, lastIndex[scope])
  const changeScope = (next: Scope) => {
    setScope(next)
    // Stores the limited index, not the earlier choice: going from day 5 to the month gives week
    // 3, and going back gives day 3.
    setChosen(Math.min(index, lastIndex[next]))
  }
  const scopeToggle = <ScopeSwitch scope={scope} onChange={changeScope} color={chartColors.line} />
  const bookingsOf = scope === 'week' ? bookingsOfDay : bookingsOfWeek
  return (
    <ScrollView
      style={styles.screen}
      contentContainerStyle={[
        styles.content,
        { paddingTop: headerHeight, paddingBottom: bottom + spacing.xl },
      ]}
    >
      {scope === 'week' ? (
        <WeekFigures day={index} onDayChange={setChosen} query={query} now={now} scopeToggle={scopeToggle} />
      ) : (
        <MonthFigures week={index} onWeekChange={setChosen} now={now} scopeToggle={scopeToggle} />
      )}
      <View style={styles.panels}>
        <BookingsPanel
          // A new key takes the panel back to its first page.
          key={`${scope}${index}`}
          scope={scope}
          bookings={query.data && bookingsOf(query.data.bookings, index, now)}
          query={query}
        />
        <ClientsPanel scope={scope} />
      </View>
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.background },
  content: { gap: spacing.l },
  panels: { gap: spacing.l, paddingHorizontal: spacing.xl },
})
