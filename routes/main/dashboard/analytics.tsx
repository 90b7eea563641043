/*
 * Opens the analytics for the scope and day in the address, and afresh when either changes.
 */
import { useLocalSearchParams } from 'expo-router'
import { AnalyticsDetail } from '@/components/analytics/analytics-screen'

export default function AnalyticsRoute() {
  const { scope, day } = useLocalSearchParams<{ scope?: string; day?: string }>()
  // '3' gives 3, while a missing day, 'abc' and '-2' all give 0.
  const index = Math.max(0, Number.parseInt(day ?? '', 10) || 0)
  return <AnalyticsDetail key={`${scope}${day}`} scope={scope === 'month' ? 'month' : 'week'} index={index} />
}
