/*
 * Draws one menu item as a card whose top row can be pressed to unfold its details. The parent
 * owns the open state and changes it in response to the press, while this card decides whether
 * there is anything to unfold. The details are measured at their natural height, and an animated
 * container grows to that height or shrinks from it.
 */
import Feather from '@expo/vector-icons/Feather'
import { type ComponentProps, type PropsWithChildren, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { useAnimatedStyle } from 'react-native-reanimated'
import { Pressable } from '../../../ui/buttons/pressable'
import { useUnfolding } from '../../../ui/motion/use-unfolding'
import type { MenuItem } from '../../content/menu-items'
import { usePageLook } from '../../look/page-look'
import { PageText } from '../../look/page-text'
import { Card } from './cards'
import { useDefaultTemplateLayout } from './use-default-template-layout'

type Props = { item: MenuItem; isOpen: boolean; onPress(): void }

/** Something that clients can book or buy, with its price. */
export function MenuCard({ item, isOpen, onPress }: Props) {
  const layout = useDefaultTemplateLayout()
  const { secondary } = usePageLook().colors
  const { kind, name, price, description, includes } = item
  // The duration wins over the summary. If both are empty, the second line is left out here and in
  // the spoken label.
  const secondLine = item.duration || item.summary
  // Without details nothing is mounted below the top row, and the expanded state stays undefined
  // so that the card isn't announced as collapsible.
  const hasDetails = description !== '' || includes.length > 0
  // The label joins only the parts that have text: "Cut", "45 min" and "$60" become "Cut, 45 min,
  // $60", and without a second line "Cut, $60".
  return (
    <Card style={{ marginBottom: layout.cardMarginBottom }}>
      <Pressable
        label={[name, secondLine, price].filter(Boolean).join(', ')}
        expanded={hasDetails ? isOpen : undefined}
        repeats
        onPress={onPress}
        style={styles.top}
      >
        <View style={styles.texts}>
          <Words type="cardTitle">{name}</Words>
          {secondLine !== '' && <Words>{secondLine}</Words>}
        </View>
        <View style={[styles.price, { gap: layout.contentRightGap }]}>
          <Words type="cardTitle">{price}</Words>
          {(hasDetails || kind === 'service') && (
            <Feather name="more-vertical" size={kind === 'service' ? 14 : 16} color={`${secondary}99`} />
          )}
        </View>
      </Pressable>
      {hasDetails && (
        <Unfolding isOpen={isOpen}>
          <Details item={item} />
        </Unfolding>
      )}
    </Card>
  )
}

/**
 * A membership lists each included service on its own row, with its credits unless they are
 * missing or zero. Other kinds join the names into one line. The rows use their place as key, so
 * two services may have the same name.
 */
function Details({ item: { kind, description, includes } }: Pick<Props, 'item'>) {
  const { accent, secondary } = usePageLook().colors
  return (
    <View style={styles.details}>
      {description !== '' && <Words style={{ color: `${secondary}CC` }}>{description}</Words>}
      {includes.length > 0 && (
        <View>
          <Words style={styles.label}>Included services</Words>
          {kind === 'membership' ? (
            includes.map(({ name, credits }, place) => (
              <View key={place} style={styles.service}>
                <Words style={styles.texts}>{name}</Words>
                {credits ? <Words>{credits} credits</Words> : null}
              </View>
            ))
          ) : (
            <Words>{includes.map(({ name }) => name).join(',  ')}</Words>
          )}
        </View>
      )}
      {kind === 'membership' && (
        <View style={[styles.subscribe, { backgroundColor: secondary }]}>
          <Words type="buttonText" style={{ color: accent }}>
            Subscribe
          </Words>
        </View>
      )}
    </View>
  )
}

/**
 * The props are spread last, so a caller can override the colour and the font scaling set here.
 */
const Words = (props: ComponentProps<typeof PageText>) => (
  <PageText color="secondary" allowFontScaling={false} {...props} />
)

/** Its content is only there while it is open. */
function Unfolding({ isOpen, children }: PropsWithChildren<{ isOpen: boolean }>) {
  const { isDrawn, shown } = useUnfolding(isOpen, 100)
  // Zero until the content has been laid out, so the container stays closed until there is a
  // height to grow to.
  const [height, setHeight] = useState(0)
  // With content of 120 points and shown at 0.5, the container is 60 points high and clips the
  // rest.
  const motion = useAnimatedStyle(() => ({ height: shown.get() * height }))
  // The content is positioned absolutely so that the container's changing height can't squeeze it.
  // Otherwise onLayout could report the animated height and not the full one.
  return (
    isDrawn && (
      <Animated.View style={[styles.unfolding, motion]}>
        <View style={styles.measured} onLayout={({ nativeEvent: { layout } }) => setHeight(layout.height)}>
          {children}
        </View>
      </Animated.View>
    )
  )
}

const styles = StyleSheet.create({
  top: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1 },
  price: { minWidth: 80, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
  details: { gap: 10, paddingTop: 10 },
  label: { fontWeight: '500' },
  service: { flexDirection: 'row', gap: 12 },
  subscribe: { alignItems: 'center', paddingVertical: 10, borderRadius: 8 },
  unfolding: { overflow: 'hidden' },
  measured: { position: 'absolute', top: 0, right: 0, left: 0 },
})
