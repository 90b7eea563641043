/*
 * Draws a button that floats over the bottom of the schedule and keeps no state of its own.
 * Schedule shows it while useUpdates reports unseen changes and passes that hook's refresh as
 * onPress; refreshing marks the changes as seen, which takes the banner away again.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'

/**
 * Tells her that her calendar was changed elsewhere. The change already shows; pressing the banner reloads everything
 * to be sure.
 */
export function RefreshBanner({ onPress }: { onPress(): void }) {
  // The banner sits 53 above the inset, which counts as at least 15: an inset of 34 gives 87, and
  // none gives 68.
  const { bottom } = useSafeAreaInsets()
  return (
    <Pressable
      label="Refresh to see updates"
      pressedOpacity={0.8}
      onPress={onPress}
      style={[styles.banner, { bottom: Math.max(bottom, 15) + 53 }]}
    >
      <Feather name="download-cloud" size={18} color={Colors.background} />
      <ThemedText type="small" color="background" weight="700">
        Refresh to see updates
      </ThemedText>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  banner: {
    position: 'absolute',
    left: spacing.m,
    right: spacing.m,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s,
    paddingVertical: spacing.s,
    borderRadius: 18,
    backgroundColor: Colors.primary,
    boxShadow: '0 3px 10px rgba(0, 0, 0, 0.2)',
  },
})
