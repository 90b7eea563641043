/*
 * Shows the services of a form as one small coloured tag, which opens a floating list of all of
 * them. `useAnchor` gives the tag its ref and holds its frame and the open state, and the list
 * uses that frame to place itself within the window. With no services nothing is drawn, and with a
 * single one the tag can't be pressed, as there is nothing more to list.
 */
import { ScrollView, StyleSheet, View } from 'react-native'
import Animated, { useAnimatedStyle } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import type { BookingForms } from '@/services/forms/forms'
import { getColorById, getDefaultSectionColor } from '@/utils/appointment-colors'
import { placeOptions } from '@/utils/placement'
import { Pressable } from '../ui/buttons/pressable'
import { useAnchor } from '../ui/layers/anchor'
import { Backdrop } from '../ui/layers/backdrop'
import { Layer, useLayerSize } from '../ui/layers/layer'
import { useUnfolding } from '../ui/motion/use-unfolding'
import { ThemedText } from '../ui/text/themed-text'

type Service = BookingForms['services'][number]

/**
 * `use_section_color` decides which colour id counts: the default for the service's menu, or the
 * service's own.
 */
const colorOf = ({ use_section_color, menu_id, appointment_color }: Service) =>
  getColorById(use_section_color ? getDefaultSectionColor(menu_id) : appointment_color)

/**
 * Ten characters stay whole. A longer name keeps its first ten plus the ellipsis, so "Balayage
 * Cut" becomes "Balayage C…".
 */
const shorten = (name: string) => (name.length > 10 ? `${name.slice(0, 10)}…` : name)

/** The services that a form is for: the first one by name, then how many more. Pressing the tag lists them all. */
export function ServiceTags({ services }: { services: Service[] }) {
  const { ref, frame, isOpen, open, close } = useAnchor()
  // Nothing is sorted here: the list has to arrive in order of name, and its first entry also sets
  // the tag's colours.
  const [first, ...others] = services
  // Must stay below `useAnchor`, since hooks have to run on each render, even with an empty list.
  if (!first) return null
  const { background, text } = colorOf(first)
  const tag = (words: string) => (
    <ThemedText
      type="caption"
      weight="600"
      style={[styles.tag, { color: text, backgroundColor: background }]}
    >
      {words}
    </ThemedText>
  )
  if (others.length === 0) return tag(shorten(first.name))
  return (
    <>
      <Pressable
        ref={ref}
        label={`${first.name} and ${others.length} more`}
        expanded={isOpen}
        repeats
        hitSlop={10}
        onPress={open}
      >
        {tag(`${shorten(first.name)} +${others.length}`)}
      </Pressable>
      <AllServices services={services} frame={frame} isOpen={isOpen} onClose={close} />
    </>
  )
}

type ListProps = Pick<ReturnType<typeof useAnchor>, 'frame' | 'isOpen'> & {
  services: Service[]
  onClose(): void
}

function AllServices({ services, frame, isOpen, onClose }: ListProps) {
  // The layer follows `isDrawn` and not `isOpen`, so `useUnfolding` decides when it goes away
  // after closing.
  const { isDrawn, shown } = useUnfolding(isOpen, 180)
  // At 0 the list is transparent and 8 points above its place, at 0.5 it is half visible and 4
  // above, and at 1 it is opaque and in place.
  const motion = useAnimatedStyle(() => ({
    opacity: shown.get(),
    transform: [{ translateY: 8 * (shown.get() - 1) }],
  }))

  const window = useLayerSize()
  // On a narrow window the list shrinks below 360 to keep a margin of `spacing.l` on both sides.
  const maxWidth = Math.min(360, window.width - 2 * spacing.l)
  // The keys after the spread have to stay there, as they override what `placeOptions` gives; the
  // undefined width lets the content decide between the two limits. `left` follows the tag but
  // stays within the margins. With a window of 400 and a margin of 16, `maxWidth` is 360 and
  // `left` at most 24, so a tag at 200 gets its list at 24.
  const place = {
    ...placeOptions(frame, window, useSafeAreaInsets(), 320),
    left: Math.max(spacing.l, Math.min(frame.x, window.width - spacing.l - maxWidth)),
    width: undefined,
    minWidth: Math.min(280, maxWidth),
    maxWidth,
  }
  return (
    <Layer visible={isDrawn} onRequestClose={onClose}>
      <Animated.View style={[styles.list, place, motion]}>
        <ScrollView contentContainerStyle={styles.rows}>
          <ThemedText role="heading" type="small" color="textLabel" weight="600">
            All Services:
          </ThemedText>
          {services.map(service => (
            <View key={service.service_id} style={styles.row}>
              <View style={[styles.square, { backgroundColor: colorOf(service).background }]} />
              <ThemedText type="label" style={styles.name}>
                • {service.name}
              </ThemedText>
            </View>
          ))}
        </ScrollView>
      </Animated.View>
      <Backdrop label="Close list of services" onPress={onClose} />
    </Layer>
  )
}

const styles = StyleSheet.create({
  tag: { paddingHorizontal: spacing.s, paddingVertical: 2, borderRadius: radius.s, overflow: 'hidden' },
  list: {
    position: 'absolute',
    zIndex: 1,
    borderWidth: 1,
    borderColor: Colors.borderLight,
    borderRadius: radius.m,
    backgroundColor: Colors.background,
    boxShadow: '0 8px 24px rgba(0, 0, 0, 0.15)',
  },
  rows: { gap: spacing.s, padding: spacing.l },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  square: { width: 12, height: 12, borderRadius: 3 },
  name: { flexShrink: 1 },
})
