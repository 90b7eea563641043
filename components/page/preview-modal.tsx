/*
 * Shows a web address in a layer over the whole screen, under a bar with a title and a close
 * button. It keeps no state: the button and the layer's own request to close both call `onClose`,
 * and the parent has to turn `visible` off.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, Text, View } from 'react-native'
import Animated, { css } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { WebPage } from '@/platform/web-page'
import { Pressable } from '../ui/buttons/pressable'
import { Layer } from '../ui/layers/layer'

type Props = { visible: boolean; previewUrl: string; onClose(): void }

/** Her page as it is on the web. */
export function PreviewModal({ visible, previewUrl, onClose }: Props) {
  // Applied as padding inside the black screen, so the bar and the page keep clear of the system's
  // bars while the black reaches the edges.
  const { top, bottom } = useSafeAreaInsets()
  // `motion.rise` names only where it starts, one screen height lower, so it ends at the normal
  // place whatever that is.
  return (
    <Layer visible={visible} onRequestClose={onClose}>
      <Animated.View style={[styles.screen, motion.rise, { paddingTop: top, paddingBottom: bottom }]}>
        <View style={styles.header}>
          <Pressable label="Close" hitSlop={12} onPress={onClose}>
            <Feather name="x" size={22} color="#FFFFFF" />
          </Pressable>
          <Text role="heading" style={styles.title}>
            Live Preview
          </Text>
        </View>
        <WebPage address={previewUrl} title="Live Preview" />
      </Animated.View>
    </Layer>
  )
}

// Not the modal's own sliding, during which a browser ignores Escape.
const motion = css.create({
  rise: {
    animationName: { from: { transform: [{ translateY: '100%' }] } },
    animationDuration: 300,
    animationTimingFunction: 'ease-out',
  },
})

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#000000' },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: 'rgba(255, 255, 255, 0.2)',
  },
  title: { fontSize: 16, fontWeight: '600', color: '#FFFFFF' },
})
