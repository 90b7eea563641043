import Feather from '@expo/vector-icons/Feather'
import { useRef, useState } from 'react'
import { StyleSheet, type View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { Pressable } from '../../ui/buttons/pressable'
import { PopupMenu } from '../../ui/layers/popup-menu'
import { ThemedText } from '../../ui/text/themed-text'

type Props = {
  /** Tells a screen reader what is fixed or varies. */
  label: string
  selectedType: string
  onSelect(type: 'Fixed' | 'Varies'): void
}

/** Whether a price or duration is the same for all clients. */
export function TypeSelector({ label, selectedType, onSelect }: Props) {
  const button = useRef<View>(null)
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      <Pressable
        ref={button}
        label={`${label}, ${selectedType}`}
        expanded={isOpen}
        hitSlop={spacing.m}
        onPress={() => setOpen(true)}
        style={styles.button}
      >
        <ThemedText type="hint" weight="500">
          {selectedType}
        </ThemedText>
        <Feather name={isOpen ? 'chevron-up' : 'chevron-down'} size={16} color={Colors.textSecondary} />
      </Pressable>
      <PopupMenu
        visible={isOpen}
        triggerRef={button}
        width={150}
        customX={-90}
        customY={28}
        items={(['Fixed', 'Varies'] as const).map(type => ({
          label: type,
          icon: type === selectedType ? 'check' : undefined,
          onPress: () => onSelect(type),
        }))}
        onClose={() => setOpen(false)}
      />
    </>
  )
}

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', gap: 2 },
})
