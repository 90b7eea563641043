/*
 * Draws a row of tabs, reports presses and can fade the row out while the list below is scrolled
 * down. The owner holds activeKey, so a press changes the look only once a new key comes back.
 * Scrolling arrives through the ref: the owner passes its list's events to handleScroll, which
 * compares the offset with the threshold. Both variants share the same Tab elements and differ in
 * the container and the shape.
 */
import { type ReactElement, type Ref, useImperativeHandle, useState } from 'react'
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Animated from 'react-native-reanimated'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { Pressable } from '../buttons/pressable'
import { GlassBackground } from '../surfaces/glass-container'
import { Badge } from '../text/badge'
import { ThemedText } from '../text/themed-text'

export type FilterTabItem<Key extends string = string> = { key: Key; label: string; count?: number }

export type FilterTabsHandle = {
  /** Needs every scroll event of the list below. The tabs hide while that list is away from its top. */
  handleScroll(event: { nativeEvent: { contentOffset?: { y?: number } } }): void
}

type LookProps<Key extends string> = {
  /** A row that scrolls sideways, or segments that share the width. */
  variant?: 'pills' | 'segmented'
  glassEffect?: boolean
  renderIcon?(item: FilterTabItem<Key>, isActive: boolean): ReactElement
  formatCount?(count: number): string
  /** Of the inactive tabs. */
  backgroundColor?: string
  itemStyle?: StyleProp<ViewStyle>
}

type Props<Key extends string> = LookProps<Key> & {
  items: FilterTabItem<Key>[]
  activeKey: Key
  /**
   * NoInfer makes Key come from items and activeKey, so a handler for other keys is an error
   * instead of widening the type.
   */
  onChange(key: NoInfer<Key>): void
  /**
   * When off, handleScroll still notes the position, but the tabs stay visible.
   */
  enableScrollHide?: boolean
  /** How far the list can scroll from its top before the tabs hide. */
  scrollThreshold?: number
  wrapperStyle?: StyleProp<ViewStyle>
  ref?: Ref<FilterTabsHandle>
}

/** Tabs that filter the list below them. */
export function FilterTabsComponent<Key extends string>({
  items,
  activeKey,
  onChange,
  variant = 'pills',
  glassEffect = true,
  enableScrollHide = false,
  scrollThreshold = 10,
  wrapperStyle,
  ref,
  ...look
}: Props<Key>) {
  const [scrolledAway, setScrolledAway] = useState(false)
  // Without a dependency list the handle is renewed on each render and so uses the current
  // threshold. With the default of 10, an offset of 10 keeps the tabs and 11 hides them; a missing
  // offset counts as 0. The state is a boolean, so further events on the same side of the
  // threshold change nothing.
  useImperativeHandle(ref, () => ({
    handleScroll: ({ nativeEvent }) => setScrolledAway((nativeEvent.contentOffset?.y ?? 0) > scrollThreshold),
  }))

  const tabs = items.map(item => (
    <Tab
      key={item.key}
      item={item}
      active={item.key === activeKey}
      onPress={onChange}
      variant={variant}
      glassEffect={glassEffect}
      {...look}
    />
  ))
  return (
    <Animated.View
      style={[
        enableScrollHide && styles.fading,
        enableScrollHide && scrolledAway && styles.hidden,
        wrapperStyle,
      ]}
    >
      {variant === 'segmented' ? (
        <View role="tablist" style={[styles.bar, glassEffect && styles.glassBar]}>
          {glassEffect && <Glass borderRadius={barRadius} />}
          {tabs}
        </View>
      ) : (
        <ScrollView
          horizontal
          role="tablist"
          showsHorizontalScrollIndicator={false}
          keyboardShouldPersistTaps="always"
          contentContainerStyle={styles.pills}
        >
          {tabs}
        </ScrollView>
      )}
    </Animated.View>
  )
}

type TabProps<Key extends string> = LookProps<Key> & {
  item: FilterTabItem<Key>
  active: boolean
  onPress(key: Key): void
}

function Tab<Key extends string>({
  item,
  active,
  onPress,
  variant,
  glassEffect,
  renderIcon,
  formatCount = String,
  backgroundColor = Colors.backgroundTertiary,
  itemStyle,
}: TabProps<Key>) {
  const { key, label, count = 0 } = item
  // A count of 0 or none gives no badge. With 3, String gives '3', and the spoken label of a tab
  // called New becomes 'New, 3'.
  const badge = count > 0 ? formatCount(count) : undefined
  // The chosen style also supplies the corner radius for the glass, so both shapes need one.
  const shape = variant === 'pills' ? styles.pill : styles.segment
  // itemStyle comes after this fill in the style list and can override it.
  const fill = active
    ? { backgroundColor: Colors.textPrimary, borderColor: Colors.textPrimary }
    : { backgroundColor, borderColor: Colors.backgroundSecondary }
  return (
    <Pressable
      role="tab"
      label={badge ? `${label}, ${badge}` : label}
      selected={active}
      haptic
      pressedOpacity={0.85}
      hitSlop={{ top: 6, bottom: 6 }}
      onPress={() => onPress(key)}
      style={[styles.tab, shape, fill, active && variant === 'segmented' && styles.raised, itemStyle]}
    >
      {glassEffect && !active && <Glass borderRadius={shape.borderRadius} />}
      {renderIcon?.(item, active)}
      <ThemedText
        numberOfLines={1}
        type="small"
        weight={active && variant === 'segmented' ? '600' : '500'}
        style={[styles.label, { color: active ? Colors.background : Colors.textSecondary }]}
      >
        {label}
      </ThemedText>
      {badge && (
        <Badge
          text={badge}
          style={{ backgroundColor: active ? Colors.backgroundTertiary : Colors.primary }}
          textStyle={{ color: active ? Colors.textPrimary : Colors.background }}
        />
      )}
    </Pressable>
  )
}

const Glass = ({ borderRadius }: { borderRadius: number }) => (
  <GlassBackground borderRadius={borderRadius} androidFallbackColor="rgba(255, 255, 255, 0.35)" />
)

/**
 * Must come before styles, which reads it while the module loads. The glass inside the bar uses
 * the same radius, so that the corners match.
 */
const barRadius = 14

/**
 * Hidden tabs keep their space, since opacity and transform don't affect layout. Without
 * pointerEvents they could still be pressed while invisible. Segments start at width 0 and grow
 * alike, however long their texts are.
 */
const styles = StyleSheet.create({
  fading: {
    transitionProperty: ['opacity', 'transform'],
    transitionDuration: '350ms',
    transitionTimingFunction: 'ease-out',
  },
  hidden: { opacity: 0, transform: [{ translateY: -4 }], pointerEvents: 'none' },
  pills: { paddingHorizontal: spacing.l, paddingVertical: spacing.xs, gap: spacing.s },
  bar: {
    flexDirection: 'row',
    padding: 6,
    gap: spacing.xs,
    borderRadius: barRadius,
    backgroundColor: Colors.cardHighlight,
  },
  glassBar: {
    backgroundColor: 'transparent',
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: 'rgba(255, 255, 255, 0.18)',
  },
  tab: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6, borderWidth: 1 },
  pill: { height: 36, paddingHorizontal: 14, borderRadius: 18 },
  segment: { flexGrow: 1, flexBasis: 0, height: 32, paddingHorizontal: spacing.xs, borderRadius: 10 },
  raised: { boxShadow: '0 1px 3px rgba(0, 0, 0, 0.15)' },
  label: { flexShrink: 1 },
})
