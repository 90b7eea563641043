/*
 * Shows one news item as a pressable gradient card with its category, date, titles and a short
 * preview. The colours are derived from the item and its place, and one ink serves all texts and
 * the arrow. Two animations work independently: a spring on a shared value settles the whole card
 * when it is mounted, and keyframes move a band of light across items marked as new.
 */
import Feather from '@expo/vector-icons/Feather'
import { LinearGradient } from 'expo-linear-gradient'
import { useIsFocused } from 'expo-router'
import { useEffect } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue, withDelay, withSpring } from 'react-native-reanimated'
import { radius, spacing } from '@/constants/layout'
import type { NewsFeedItem } from '@/services/help/news'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'
import { deriveNewsCardPalette } from './colors'
import { buildNewsPreviewText } from './news-text'

/**
 * `index` feeds the palette and also sets how long the card waits before it settles.
 */
type Props = { item: NewsFeedItem; index: number; onPress(): void }

export function NewsCard({ item, index, onPress }: Props) {
  const { title, subtitle, summary, body, category, is_new, published_at, created_at } = item
  const { gradient, border, chipBg, ink } = deriveNewsCardPalette(item, index)
  const color = { color: ink }
  // `||` and not `??`, so that an empty summary falls back to the body as well.
  const preview = (summary || buildNewsPreviewText(body ?? '')).trim()
  // The band repeats without end, so it is mounted only while the screen has focus and starts
  // afresh when she returns.
  const isFocused = useIsFocused()
  const entrance = useEntrance(index)
  return (
    <Animated.View style={entrance}>
      <Pressable label={[is_new && 'New', title, subtitle].filter(Boolean).join(', ')} onPress={onPress}>
        <LinearGradient
          colors={gradient}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 1 }}
          style={[styles.card, { borderColor: border }]}
        >
          <View style={styles.line}>
            <View style={[styles.chip, { backgroundColor: chipBg }]}>
              <ThemedText numberOfLines={1} style={[styles.category, color]}>
                {category || 'Update'}
              </ThemedText>
            </View>
            {is_new && (
              <ThemedText type="small" weight="600" style={color}>
                (NEW)
              </ThemedText>
            )}
            <ThemedText type="small" style={[styles.date, color]}>
              {formatDay(published_at ?? created_at)}
            </ThemedText>
          </View>
          <ThemedText type="subtitle" style={[styles.title, color]}>
            {title}
          </ThemedText>
          {subtitle && (
            <ThemedText type="body" weight="500" style={color}>
              {subtitle}
            </ThemedText>
          )}
          {preview && (
            <ThemedText numberOfLines={3} type="label" style={color}>
              {preview}
            </ThemedText>
          )}
          <View style={[styles.line, styles.footer]}>
            <ThemedText type="small" weight="600" style={color}>
              Open Update
            </ThemedText>
            <Feather name="arrow-up-right" size={16} color={ink} />
          </View>
          {is_new && isFocused && <Shimmer />}
        </LinearGradient>
      </Pressable>
    </Animated.View>
  )
}

/**
 * `undefined` picks the device's own locale. The day is reckoned in the device's time zone, so a
 * moment near midnight can show different dates in different places.
 */
const formatDay = (moment: string) =>
  new Date(moment).toLocaleDateString(undefined, { month: 'short', day: 'numeric', year: 'numeric' })

/** A band of light that crosses the card now and then. */
function Shimmer() {
  // Using the window's width saves measuring the card, which clips whatever lies past its edge.
  // The band is 140 wide and starts at -180, so it begins 40 points out of sight. The crossing
  // ends at 28.6% of 4200 ms, about 1200 ms, and for the other 3000 ms the band rests at the far
  // end.
  const { width } = useWindowDimensions()
  return (
    <Animated.View style={[styles.band, sweep(width)]}>
      <LinearGradient
        colors={['rgba(255, 255, 255, 0)', 'rgba(255, 255, 255, 0.35)', 'rgba(255, 255, 255, 0)']}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 0 }}
        style={StyleSheet.absoluteFill}
      />
    </Animated.View>
  )
}

/** Crosses the card in 1.2 seconds, and does so every 4.2. */
const sweep = (width: number) =>
  ({
    animationName: {
      from: { transform: [{ translateX: -180 }], animationTimingFunction: 'ease-out' },
      '28.6%': { transform: [{ translateX: width }] },
      to: { transform: [{ translateX: width }] },
    },
    animationDuration: 4200,
    animationIterationCount: 'infinite',
  }) as const

/**
 * Damping of 16 is well below the critical value, 2 × √(230 × 0.9) or about 28.8, so a card swings
 * slightly past its place before it rests.
 */
const spring = { damping: 16, stiffness: 230, mass: 0.9 }

/** Cards settle into place one after the other. */
function useEntrance(index: number) {
  // Runs from 1, not yet settled, to 0, in place.
  const way = useSharedValue(1)
  useEffect(() => {
    // Each card starts 45 ms after the one before, so the card at index 3 waits 135 ms. The delay
    // has no upper limit and grows with the list.
    way.set(withDelay(index * 45, withSpring(0, spring)))
  }, [way, index])
  // At 1 the card has an opacity of 0.78, lies 10 points low and is scaled to 0.985. It is never
  // fully hidden, so a card that is still waiting can already be read.
  return useAnimatedStyle(() => ({
    opacity: 1 - 0.22 * way.get(),
    transform: [{ translateY: 10 * way.get() }, { scale: 1 - 0.015 * way.get() }],
  }))
}

/**
 * `overflow: 'hidden'` on the card keeps the band within the rounded corners, and the band ignores
 * touches so that they reach the card. The automatic margin pushes the date to the right edge,
 * while the chip may shrink to make room for it.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.xs, padding: spacing.l, borderWidth: 1, borderRadius: radius.l, overflow: 'hidden' },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  chip: { flexShrink: 1, paddingHorizontal: spacing.s, paddingVertical: spacing.xs, borderRadius: radius.s },
  category: {
    fontSize: 11,
    lineHeight: 14,
    fontWeight: '700',
    letterSpacing: 0.5,
    textTransform: 'uppercase',
  },
  date: { marginLeft: 'auto' },
  title: { marginTop: spacing.xs },
  footer: { marginTop: spacing.s },
  band: { position: 'absolute', top: 0, bottom: 0, left: 0, width: 140, opacity: 0.6, pointerEvents: 'none' },
})
