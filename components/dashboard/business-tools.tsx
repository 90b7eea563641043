/*
 * Lays out the dashboard's links to her tools as cards in a wrapping grid. The cards come from a
 * fixed list, and the one for news also gets the unread value, which is queried here and refreshed
 * when she returns.
 */
import { useQuery } from '@tanstack/react-query'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { openPath } from '@/actions/open-path'
import { spacing } from '@/constants/layout'
import { unreadNewsQuery } from '@/hooks/data/news'
import { useUserId } from '@/hooks/data/user'
import { useRefreshOnReturn } from '@/hooks/use-refresh-on-return'
import type { FeatherName } from '../ui/buttons/button'
import { LinkCard } from '../ui/buttons/link-card'
import { Section } from './section'

/**
 * Named because the grid compares paths with it to find the card that shows what is unread.
 */
const newsPath = '/main/dashboard/(cards)/news'

/**
 * The path is also the React key, so no two tools may share one.
 */
const tools: { title: string; icon: FeatherName; path: string }[] = [
  { title: 'Clients', icon: 'user', path: '/main/dashboard/clients' },
  { title: 'Appointments', icon: 'calendar', path: '/main/dashboard/appointments' },
  { title: 'Payments', icon: 'credit-card', path: '/main/(tabs)/payments' },
  { title: 'News', icon: 'zap', path: newsPath },
]

/** The width of a card without its title, and of the longest title. */
const leastWidth = { rest: 64, title: 96 }

/** Links to her tools: two in a row, or one where "Appointments" wouldn't fit on its line. */
export function BusinessTools() {
  // The title's share of the least width grows with the text size: at a scale of 1 a cell needs 64
  // + 96 = 160, at 1.5 it needs 208. Once two cells and the gap no longer fit, the second wraps.
  const { fontScale } = useWindowDimensions()
  const userId = useUserId()
  const { data: unreadNews } = useQuery(unreadNewsQuery(userId))
  useRefreshOnReturn(unreadNewsQuery(userId).queryKey)
  return (
    <Section title="Business Tools">
      <View style={styles.grid}>
        {tools.map(({ path, ...tool }) => (
          <View
            key={path}
            style={[styles.cell, { minWidth: leastWidth.rest + leastWidth.title * fontScale }]}
          >
            <LinkCard
              ground="grey"
              isNarrow
              unread={path === newsPath ? unreadNews : undefined}
              {...tool}
              onPress={() => openPath(path)}
            />
          </View>
        ))}
      </View>
    </Section>
  )
}

/**
 * A basis of 40% leaves room for the gap beside two cells but not for a third, and flexGrow then
 * fills the row.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s },
  cell: { flexBasis: '40%', flexGrow: 1 },
})
