import { useDeferredValue } from 'react'
import { ScrollView, StyleSheet } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { spacing } from '@/constants/layout'
import { DashboardAnalytics } from '../analytics/dashboard-analytics'
import { MonthlyAnalytics } from '../analytics/monthly-analytics'
import { useFreshFigures } from '../analytics/use-fresh-figures'
import { AppointmentWidget } from './appointment-widget'
import { BusinessTools } from './business-tools'
import { CustomizeProfile } from './customize-profile'
import { headerHeight } from './header'
import { SetupCard } from './setup-card'

/** What she sees first: her day, and the way to everything else. */
export function Dashboard() {
  const { top, bottom } = useSafeAreaInsets()
  useFreshFigures()
  // Her day is drawn first and the rest right after it. On a slow phone that makes a difference.
  const isDayDrawn = useDeferredValue(true, false)
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      contentContainerStyle={[
        styles.content,
        { paddingTop: top + headerHeight + spacing.s, paddingBottom: bottom + 120 },
      ]}
    >
      <AppointmentWidget />
      {isDayDrawn && (
        <>
          <SetupCard />
          <BusinessTools />
          <MonthlyAnalytics />
          <CustomizeProfile />
          <DashboardAnalytics />
        </>
      )}
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  content: {
    width: '100%',
    maxWidth: 1320,
    alignSelf: 'center',
    gap: spacing.xl,
    paddingHorizontal: spacing.l,
  },
})
