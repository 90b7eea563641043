/*
 * Shows the scopes as a row of tabs and reports the pressed one; the parent holds the current
 * scope and passes it back in.
 */
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import type { Scope } from '@/hooks/data/analytics'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'

/**
 * `color` fills the current tab, under white text.
 */
type Props = { scope: Scope; onChange(scope: Scope): void; color: string }

/**
 * The order here is the order of the tabs.
 */
const scopes: [Scope, string][] = [
  ['week', 'Week'],
  ['month', 'Month'],
]

/**
 * Pressing the current tab calls `onChange` too, so the parent must accept a scope that hasn't
 * changed.
 */
export const ScopeSwitch = ({ scope, onChange, color }: Props) => (
  <View role="tablist" style={styles.pill}>
    {scopes.map(([key, label]) => (
      <Pressable
        key={key}
        role="tab"
        label={label}
        selected={key === scope}
        haptic
        hitSlop={{ top: 6, bottom: 6 }}
        onPress={() => onChange(key)}
        style={[styles.tab, key === scope && { backgroundColor: color }]}
      >
        <ThemedText type="small" weight="600" style={[styles.label, key === scope && styles.current]}>
          {label}
        </ThemedText>
      </Pressable>
    ))}
  </View>
)

/**
 * The tab's 32 and a `hitSlop` of 6 above and below make 44 to touch.
 */
const styles = StyleSheet.create({
  pill: { flexDirection: 'row', padding: 3, borderRadius: 20, backgroundColor: '#F3F4F7' },
  tab: { minHeight: 32, justifyContent: 'center', paddingHorizontal: spacing.m, borderRadius: 16 },
  label: { color: '#5E687A' },
  current: { color: '#fff' },
})
