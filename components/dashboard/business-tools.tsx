import { StyleSheet, View } from 'react-native'
import { openPath } from '@/actions/open-path'
import { spacing } from '@/constants/layout'
import { isBuilt } from '@/constants/screens'
import type { FeatherName } from '../ui/button'
import { LinkCard } from '../ui/link-card'
import { Section } from './section'

const all: { title: string; icon: FeatherName; path: string }[] = [
  { title: 'Clients', icon: 'user', path: '/main/dashboard/clients' },
  { title: 'Appointments', icon: 'calendar', path: '/main/dashboard/appointments' },
  { title: 'Payments', icon: 'credit-card', path: '/main/(tabs)/payments' },
  { title: 'News', icon: 'zap', path: '/main/dashboard/(cards)/news' },
]

const tools = all.filter(({ path }) => isBuilt(path))

/** Two in a row; a single one has the row to itself. */
export const BusinessTools = () => (
  <Section title="Business Tools">
    <View style={styles.grid}>
      {tools.map(({ path, ...tool }) => (
        <View key={path} style={styles.cell}>
          <LinkCard ground="grey" isNarrow={tools.length > 1} {...tool} onPress={() => openPath(path)} />
        </View>
      ))}
    </View>
  </Section>
)

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s },
  cell: { flexBasis: '40%', flexGrow: 1 },
})
