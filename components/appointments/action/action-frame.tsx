/*
 * Lays out an action sheet: a header, the caller's content, and a footer with an optional amount
 * above one or two buttons. Callers describe the buttons as plain objects, which are spread into
 * `Button`, while the frame decides their kind, size and background. It holds no state, and its
 * side padding follows the width of the window.
 */
import Feather from '@expo/vector-icons/Feather'
import type { PropsWithChildren, ReactElement } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { Button, type FeatherName } from '../../ui/buttons/button'
import { sheetFooter } from '../../ui/sheets/sheet-route'
import { ThemedText } from '../../ui/text/themed-text'

export type ActionButton = {
  label: string
  /**
   * The result is ignored here, so a handler may be async, but it has to deal with its own
   * failures.
   */
  onPress(): unknown
  /** The button's background. */
  color?: string
  disabled?: boolean
  busy?: boolean
}

type Props = PropsWithChildren<{
  icon: FeatherName
  title: string
  secondary: ActionButton
  /**
   * Without it the secondary button fills the whole row.
   */
  action?: ActionButton
  /** The amount due, which stays in sight above the buttons. */
  amount?: ReactElement
}>

/**
 * Narrow windows get less padding: 359 gives 16, 360 gives 20, and 410 or more gives 24.
 */
const sideOf = (width: number) => (width < 360 ? 16 : width < 410 ? 20 : 24)

/** What all sheets for an action on an appointment share: a title, and the buttons at the bottom. */
export function ActionFrame({ icon, title, secondary, action, amount, children }: Props) {
  const { bottom } = useSafeAreaInsets()
  const side = sideOf(useWindowDimensions().width)
  return (
    <View style={[styles.content, { paddingHorizontal: side, paddingBottom: bottom + spacing.xl }]}>
      <View style={styles.header}>
        <View style={styles.badge}>
          <Feather name={icon} size={18} color={Colors.textSecondary} />
        </View>
        <ThemedText role="heading" type="subtitle" style={styles.title}>
          {title}
        </ThemedText>
      </View>
      {children}
      <View style={[styles.end, sheetFooter, { paddingBottom: bottom + spacing.xl }]}>
        {amount}
        <View style={styles.footer}>
          <Button kind="secondary" {...secondary} style={[styles.secondary, fill(secondary)]} />
          {action && (
            <Button
              // White text on amber is hard to read.
              kind={action.color === Colors.warning ? 'secondary' : 'primary'}
              {...action}
              restingOpacity={0.7}
              style={[styles.action, fill(action)]}
            />
          )}
        </View>
      </View>
    </View>
  )
}

/**
 * Without a colour this gives `false`, which React Native skips in a style list, so the button
 * keeps the background of its kind. It stands last in the list to win over the other styles.
 */
const fill = ({ color }: ActionButton) => color !== undefined && { backgroundColor: color }

/**
 * With a basis of 0 the two buttons share the row by `flexGrow` alone: 250 points, not counting
 * the gap, become 100 for the secondary button and 150 for the action.
 */
const styles = StyleSheet.create({
  content: { gap: spacing.m, paddingTop: 20 },
  header: { flexDirection: 'row', alignItems: 'center', gap: spacing.m },
  badge: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: Colors.backgroundTertiary,
  },
  title: { flexShrink: 1 },
  end: { gap: spacing.m, backgroundColor: Colors.background },
  footer: {
    flexDirection: 'row',
    gap: spacing.m,
    paddingTop: spacing.m,
    borderTopWidth: 1,
    borderColor: Colors.borderLight,
  },
  secondary: { flexGrow: 1, flexBasis: 0, paddingHorizontal: spacing.s },
  action: { flexGrow: 1.5, flexBasis: 0 },
})
