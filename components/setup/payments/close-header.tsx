/*
 * Draws a back button and a centred title below the status bar, and leaves the closing itself to
 * its caller.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { touchSize } from '@/constants/layout'
import { Pressable } from '../../ui/buttons/pressable'
import { ThemedText } from '../../ui/text/themed-text'

/** The header above Stripe's page. Its back button closes that page, not the screen. */
export function CloseHeader({ onClose }: { onClose(): void }) {
  // Pads the header by the top inset, so the button and title stay clear of the status bar or a
  // notch.
  const { top } = useSafeAreaInsets()
  return (
    <View style={[styles.header, { paddingTop: top }]}>
      <Pressable label="Back" hitSlop={8} onPress={onClose} style={styles.side}>
        <Feather name="chevron-left" size={28} color={Colors.textPrimary} />
      </Pressable>
      <ThemedText role="heading" type="body" weight="600" style={styles.title}>
        Payment Setup
      </ThemedText>
      <View style={styles.side} />
    </View>
  )
}

/**
 * The button and the empty view opposite share the side style. Their equal widths keep the title
 * in the middle of the screen; without the empty view it would shift right.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center' },
  side: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
  title: { flex: 1, textAlign: 'center' },
})
