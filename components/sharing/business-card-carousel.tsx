import { type RefObject, startTransition, useEffect, useRef, useState } from 'react'
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import type { BusinessCardData } from '../page/cards/card-data'
import { BUSINESS_CARD_TEMPLATES } from '../page/cards/card-designs'
import { CARD_SPACING, getCardDimensions } from '../page/cards/card-size'
import { usePageLook } from '../page/look/page-look'
import { SpokenText } from '../ui/text/spoken-text'
import { ThemedText } from '../ui/text/themed-text'
import { CardBack } from './card-back'
import { toBackColors } from './card-back-colors'
import { FlippableCard } from './flippable-card'

type Props = {
  data: BusinessCardData
  /** The place of the card in the middle. */
  index: number
  onIndexChange(index: number): void
  /** Receives the front of each card by its place. */
  cardRefs: RefObject<(View | null)[]>
}

/** All business cards side by side, over the whole width of the window. It is drawn inside a `PageLook`. */
export function BusinessCardCarousel({ data, index, onIndexChange, cardRefs }: Props) {
  const { width } = useWindowDimensions()
  const { colors } = usePageLook()
  const size = getCardDimensions(width)
  const pitch = size.cardWidth + shadowRoom + CARD_SPACING
  const current = BUSINESS_CARD_TEMPLATES[index]
  const list = useRef<ScrollView>(null)
  // Seven cards at once would keep her waiting, so the others follow one by one.
  const [drawn, setDrawn] = useState(1)
  useEffect(() => {
    if (drawn < BUSINESS_CARD_TEMPLATES.length) startTransition(() => setDrawn(drawn + 1))
  }, [drawn])

  const follow = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const nearest = Math.round(nativeEvent.contentOffset.x / pitch)
    const place = Math.min(Math.max(nearest, 0), BUSINESS_CARD_TEMPLATES.length - 1)
    if (place !== index) onIndexChange(place)
  }

  return (
    <View style={styles.carousel}>
      <ScrollView
        ref={list}
        horizontal
        showsHorizontalScrollIndicator={false}
        // A phone goes by the interval. A browser ignores that and stops at the left edge of each child.
        snapToInterval={pitch}
        pagingEnabled
        decelerationRate="fast"
        scrollEventThrottle={16}
        onScroll={follow}
        contentContainerStyle={{ paddingRight: width - pitch }}
      >
        {BUSINESS_CARD_TEMPLATES.map(({ id, name, component: Design, ...template }, place) => (
          // Each place begins where the list stops, and its card stands in the middle of the window.
          <View
            key={id}
            // A browser leaves a card where it is if its edge already shows.
            onFocus={() => list.current?.scrollTo({ x: place * pitch })}
            style={[styles.place, { width: pitch, left: (width - pitch) / 2 }]}
          >
            <View style={styles.shadow}>
              <FlippableCard
                name={name}
                {...size}
                front={(place < drawn || place === index) && <Design data={data} {...size} />}
                back={
                  <CardBack
                    profileLink={data.profileLink}
                    displayLink={data.displayLink}
                    {...size}
                    {...toBackColors(template, colors)}
                  />
                }
                frontRef={view => {
                  cardRefs.current[place] = view
                }}
              />
            </View>
          </View>
        ))}
      </ScrollView>
      <View aria-hidden style={styles.dots}>
        {BUSINESS_CARD_TEMPLATES.map(({ id }, place) => (
          <View key={id} style={[styles.dot, place === index && styles.currentDot]} />
        ))}
      </View>
      <View role="status" style={styles.caption}>
        <SpokenText type="label" weight="600">
          {current?.name}
        </SpokenText>
        <View style={styles.pill}>
          <ThemedText type="caption">{current?.category === 'custom' ? 'Your Colors' : 'Preset'}</ThemedText>
        </View>
      </View>
    </View>
  )
}

/** Around each card, on both sides together. */
const shadowRoom = 8

const styles = StyleSheet.create({
  carousel: { gap: spacing.s },
  place: { alignItems: 'center', paddingVertical: 16 },
  shadow: { borderRadius: 16, boxShadow: '0 4px 12px rgba(0, 0, 0, 0.18)' },
  // Over the room that the cards have for their shadow.
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 6, marginTop: -12, pointerEvents: 'none' },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: Colors.borderLight },
  currentDot: { backgroundColor: Colors.primary },
  caption: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: spacing.s },
  pill: {
    paddingHorizontal: spacing.s,
    paddingVertical: 2,
    borderRadius: 10,
    backgroundColor: Colors.backgroundTertiary,
  },
})
