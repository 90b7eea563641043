/*
 * Draws the top line of an entry's card: name, price and description on the left, and whatever
 * buttons the caller passes on the right. The same line serves the list and the editor, so the
 * entry stays recognisable while it is edited. It shows the stored entry and not the draft, so
 * typing doesn't change it. The small icon button for that right side is here too.
 */
import Feather from '@expo/vector-icons/Feather'
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { spacing, touchSize } from '@/constants/layout'
import type { PackageRecord, ServiceRecord } from '@/services/menu/menu'
import { entryText } from '../../menu/list/entry-text'
import type { FeatherName } from '../../ui/buttons/button'
import { Pressable, type PressableProps } from '../../ui/buttons/pressable'
import { ThemedText } from '../../ui/text/themed-text'

/**
 * The two kinds are told apart by whether service_id is present, here and in the card and editor.
 */
export type Entry = ServiceRecord | PackageRecord

type Props = {
  entry: Entry
  /** Shows the whole description. */
  isEdited?: boolean
  /** The buttons on the right. */
  children?: ReactNode
}

/** What an entry's card shows, whether she is editing it or not. */
export function EntryHead({ entry, isEdited = false, children }: Props) {
  // Only a service gets its minutes after the price: a duration of 60 adds "60m", while a package
  // shows the price alone. A null or empty description takes up no line.
  const { price } = entryText(entry)
  const { name, description } = entry
  return (
    <View style={[styles.line, !children && styles.alone]}>
      <View style={styles.texts}>
        <ThemedText weight="500">{name}</ThemedText>
        <ThemedText type="small">
          {'service_id' in entry ? `${price} · ${entry.duration}m` : price}
        </ThemedText>
        {description ? (
          <ThemedText numberOfLines={isEdited ? undefined : 1} type="small">
            {description}
          </ThemedText>
        ) : null}
      </View>
      {children}
    </View>
  )
}

type ButtonProps = Pick<PressableProps, 'label' | 'busy' | 'onPress'> & { icon: FeatherName; color: string }

/**
 * The label, the busy state and the press go on to the Pressable unchanged; being busy also fades
 * the icon to half.
 */
export const HeadButton = ({ icon, color, ...press }: ButtonProps) => (
  <Pressable haptic style={[styles.icon, press.busy && styles.resting]} {...press}>
    <Feather name={icon} size={18} color={color} />
  </Pressable>
)

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center' },
  alone: { paddingRight: spacing.m },
  texts: { flex: 1, gap: 2, paddingVertical: spacing.m },
  icon: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
  resting: { opacity: 0.5 },
})
