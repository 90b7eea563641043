/*
 * Centres an icon and a title, followed by a text and a button if they are given. LoadFailed is
 * built on it, so a change to the layout here also changes how failures look.
 */
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { Button, type FeatherName } from '../buttons/button'
import { IconCircle } from '../surfaces/icon-circle'
import { ThemedText } from '../text/themed-text'

type Props = {
  icon: FeatherName
  title: string
  text?: string
  /**
   * The whole object is spread onto the Button. LoadFailed sets `busy` while its retry is running.
   */
  action?: { label: string; icon?: FeatherName; onPress(): unknown; busy?: boolean }
}

/** What a screen shows when its list is empty. */
export function EmptyState({ icon, title, text, action }: Props) {
  return (
    <View style={styles.state}>
      <IconCircle icon={icon} />
      <ThemedText style={styles.title}>{title}</ThemedText>
      {text && (
        <ThemedText type="hint" style={styles.text}>
          {text}
        </ThemedText>
      )}
      {action && <Button {...action} style={styles.action} />}
    </View>
  )
}

const styles = StyleSheet.create({
  state: {
    alignItems: 'center',
    gap: spacing.s,
    paddingHorizontal: spacing.xl,
    paddingVertical: spacing.xxl,
  },
  title: { fontSize: 17, fontWeight: '600', textAlign: 'center' },
  text: { textAlign: 'center' },
  action: { marginTop: spacing.m },
})
