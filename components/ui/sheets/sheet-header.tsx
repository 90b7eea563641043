/*
 * Lays out the top row of a sheet in three parts: a slot with the button for leaving, the title,
 * and a slot with the button for finishing or whatever the caller puts there. The props of both
 * buttons are spread onto a Pressable, so a caller describes a button with a plain object.
 */
import Feather from '@expo/vector-icons/Feather'
import type { ComponentProps, ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import type { FeatherName } from '../buttons/button'
import { Pressable } from '../buttons/pressable'
import { ThemedText } from '../text/themed-text'

/**
 * Picked from Pressable's own props, so the two can't drift apart.
 */
type TextButton = Pick<ComponentProps<typeof Pressable>, 'label' | 'onPress' | 'disabled' | 'busy' | 'haptic'>

type Action = TextButton & {
  /**
   * Draws a border in the primary colour around the label.
   */
  isOutlined?: boolean
  /** How faint it gets while it can't be pressed, from 0 to 1. */
  restingOpacity?: number
}

type Props = {
  /**
   * Without it the heading is still drawn, and its flex keeps the two slots at their ends.
   */
  title?: string
  /** "Cancel" or another way to leave. An icon takes the place of the word. */
  leave?: TextButton & { icon?: FeatherName }
  /** "Save" or another way to finish. */
  action?: Action
  /** Replaces `action`. */
  corner?: ReactNode
}

/** The top row of a sheet, with its title and buttons. */
export const SheetHeader = ({ title, leave, action, corner }: Props) => (
  <View style={styles.header}>
    <View style={styles.slot}>
      {leave && (
        <Pressable {...leave} style={styles.button}>
          {leave.icon ? (
            <Feather name={leave.icon} size={24} color={Colors.textPrimary} />
          ) : (
            <ThemedText type="paragraph">{leave.label}</ThemedText>
          )}
        </Pressable>
      )}
    </View>
    <ThemedText role="heading" numberOfLines={2} type="body" weight="600" style={styles.title}>
      {title}
    </ThemedText>
    <View style={[styles.slot, styles.rightSlot]}>{corner ?? (action && <ActionButton {...action} />)}</View>
  </View>
)

/**
 * Takes out the two props that only concern looks and passes the rest on to the Pressable. The
 * button fades both when it is disabled and while it is busy.
 */
const ActionButton = ({ isOutlined = false, restingOpacity = 0.5, ...press }: Action) => (
  <Pressable
    {...press}
    style={[styles.button, (press.disabled || press.busy) && { opacity: restingOpacity }]}
  >
    <View style={isOutlined && styles.outline}>
      <ThemedText type="body" color="primary" weight="600">
        {press.label}
      </ThemedText>
    </View>
  </Pressable>
)

/**
 * Both slots are at least 56 wide even when empty, so the title stays in the middle until a button
 * needs more room than that.
 */
const styles = StyleSheet.create({
  header: {
    minHeight: touchSize + spacing.s,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    paddingHorizontal: spacing.l,
    borderBottomWidth: 1,
    borderColor: Colors.borderLight,
  },
  slot: { minWidth: 56 },
  rightSlot: { alignItems: 'flex-end' },
  button: { minHeight: touchSize, justifyContent: 'center' },
  outline: {
    paddingHorizontal: spacing.m,
    paddingVertical: 5,
    borderWidth: 1,
    borderColor: Colors.primary,
    borderRadius: radius.m,
  },
  title: { flex: 1, textAlign: 'center' },
})
