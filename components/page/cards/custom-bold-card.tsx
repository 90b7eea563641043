/*
 * Draws a business card as one column of avatar, name, job title, three dots and link. Sizes are
 * worked out from the card's width or height on each render, while gaps and dots keep fixed sizes.
 * The big initial and the tinted corner come before the content, so the words are painted over
 * them.
 */
import { StyleSheet, View } from 'react-native'
import { getBoldCardColors } from '@/utils/page/card-colors'
import { usePageLook } from '../look/page-look'
import { toCardName } from './card-data'
import { CardContent, CardFace, type CardProps } from './card-face'
import { CardPhoto, Frame, Shape } from './card-marks'
import { PairedText, Sign } from './card-text'

/** Everything in the middle, on the colour of her wallpaper, with her initial behind it. */
export function CustomBoldCard({ data, cardWidth, cardHeight }: CardProps) {
  // There is no accent here: shades come from drawing the text colour at different opacities, from
  // 0.06 for the initial to full strength for the name.
  const { ground, text } = getBoldCardColors(usePageLook().colors)
  const detail = Math.round(0.025 * cardWidth)
  // A share of the height, as the column stacks downwards. On a card of 400 by 200 this is 68, for
  // the photo and for the empty square alike.
  const avatar = Math.round(0.34 * cardHeight)
  // The frames build on this radius. With 16 here and a line of 2, the inner frame gets 21 and the
  // outer 26; those 5 points are the outer frame's line of 2 and gap of 3.
  const avatarRadius = Math.round(0.24 * avatar)
  // Rounds to 0 on cards narrower than about 83 points, and the empty avatar then has no border.
  const line = Math.round(0.006 * cardWidth)
  // At 200 high this is 130, and the negative offsets push the letter 15.6 points past the right
  // edge and 23.4 past the bottom.
  const initial = Math.round(0.65 * cardHeight)
  // Shared by the heading and the initial. Spreading the name splits it by code point, so a first
  // character made of two UTF-16 units stays whole; an empty name gives no initial.
  const name = toCardName(data)
  return (
    <CardFace cardWidth={cardWidth} cardHeight={cardHeight} ground={ground}>
      <Sign
        size={initial}
        color={text}
        style={[styles.initial, { right: -0.12 * initial, bottom: -0.18 * initial }]}
      >
        {[...name][0]?.toUpperCase()}
      </Sign>
      <Shape width={corner} color={text} style={styles.corner} />
      <CardContent inset={{ top: 12, right: 28, bottom: 12, left: 28 }} style={styles.content}>
        {data.avatarUrl ? (
          <View style={styles.avatar}>
            <Frame color={text} line={2} gap={3} cornerRadius={avatarRadius + line + 8}>
              <Frame color={ground} line={1.5} gap={2} cornerRadius={avatarRadius + line + 3}>
                <CardPhoto url={data.avatarUrl} size={avatar} cornerRadius={avatarRadius} />
              </Frame>
            </Frame>
          </View>
        ) : (
          <View
            style={[
              styles.noAvatar,
              {
                width: avatar,
                height: avatar,
                borderRadius: avatarRadius,
                borderWidth: line,
                borderColor: text,
              },
            ]}
          />
        )}
        <View style={styles.words}>
          <PairedText
            type="heading"
            size={Math.round(0.055 * cardWidth)}
            color={text}
            numberOfLines={2}
            style={styles.centred}
          >
            {name}
          </PairedText>
          {data.jobTitle && (
            <PairedText
              type="subheading"
              size={Math.round(0.028 * cardWidth)}
              color={text}
              isUppercase
              style={[styles.centred, styles.title]}
            >
              {data.jobTitle}
            </PairedText>
          )}
        </View>
        <View style={styles.dots}>
          <Shape width={3} color={text} style={styles.smallDot} />
          <Shape width={5} color={text} style={styles.dot} />
          <Shape width={3} color={text} style={styles.smallDot} />
        </View>
        <PairedText size={detail + 1} color={text} style={[styles.centred, styles.link]}>
          {data.displayLink}
        </PairedText>
      </CardContent>
    </CardFace>
  )
}

/** A square of this size, turned on the corner of the card, covers 32 points of both edges. */
const corner = 32 * Math.SQRT2

/**
 * Has to come after corner, which is read as soon as the module loads. The offsets of half its
 * size put the centre of the square on the card's corner, and the turn is about that centre.
 */
const styles = StyleSheet.create({
  initial: { position: 'absolute', fontWeight: '900', opacity: 0.06 },
  corner: {
    position: 'absolute',
    top: -corner / 2,
    right: -corner / 2,
    transform: [{ rotate: '45deg' }],
    opacity: 0.12,
  },
  content: { alignItems: 'center', justifyContent: 'center', gap: 8 },
  avatar: { opacity: 0.95 },
  noAvatar: { opacity: 0.2 },
  words: { maxWidth: '100%', alignItems: 'center', gap: 4 },
  centred: { maxWidth: '100%', textAlign: 'center' },
  title: { opacity: 0.65 },
  dots: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  smallDot: { borderRadius: 1.5, opacity: 0.3 },
  dot: { borderRadius: 2.5, opacity: 0.4 },
  link: { opacity: 0.5 },
})
