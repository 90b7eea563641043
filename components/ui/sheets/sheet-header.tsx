import Feather from '@expo/vector-icons/Feather'
import type { ComponentProps, ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing, touchSize } from '@/constants/layout'
import type { FeatherName } from '../buttons/button'
import { Pressable } from '../buttons/pressable'
import { ThemedText } from '../text/themed-text'

type TextButton = Pick<ComponentProps<typeof Pressable>, 'label' | 'onPress' | 'disabled' | 'busy'>

type Props = {
  title?: string
  /** "Cancel" or another way to leave. An icon takes the place of the word. */
  leave?: TextButton & { icon?: FeatherName }
  /** "Save" or another way to finish. */
  action?: TextButton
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
    <View style={[styles.slot, styles.rightSlot]}>
      {corner ??
        (action && (
          <Pressable {...action} style={[styles.button, (action.disabled || action.busy) && styles.resting]}>
            <ThemedText type="body" color="primary" weight="600">
              {action.label}
            </ThemedText>
          </Pressable>
        ))}
    </View>
  </View>
)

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
  title: { flex: 1, textAlign: 'center' },
  resting: { opacity: 0.5 },
})
