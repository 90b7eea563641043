/*
 * Draws a business card in fixed colours, with three stripes across the top and a column pushed to
 * its two ends below them. The name and job title are at the upper end; the contact details and
 * avatar share a row at the lower end. The stripes come first and the content's top inset is the
 * sum of their heights. A tilted stamp is drawn last, over the content, and doesn't depend on her
 * data.
 */
import { StyleSheet, View } from 'react-native'
import { toCardHandle, toCardName } from './card-data'
import { CardContent, CardFace, type CardProps } from './card-face'
import { CardPhoto, Frame, Shape } from './card-marks'
import { CardText } from './card-text'

/**
 * Main colour of the words, which the styles dim for the job title, handle and address.
 */
const text = '#2D1B0E'
/**
 * For the first stripe, the dots beside the job title, the link and the stamp, border included.
 */
const accent = '#E85D3A'
/**
 * For the second stripe, the opening hours and the avatar's frame or empty square.
 */
const amber = '#F4A261'

/** Her name large under three stripes, how and when to find her at the bottom. */
export function CuteRetroCard({ data, cardWidth, cardHeight }: CardProps) {
  // The stamp is placed from this too, at the same left edge as the content and 2 points lower
  // than its bottom inset.
  const margin = Math.round(0.06 * cardWidth)
  // At 400 wide this is 10: the handle gets 11, the address and link 10, and the hours 9.
  const detail = Math.round(0.026 * cardWidth)
  const avatar = Math.round(0.3 * cardHeight)
  // With an avatar of 60 this is 12, and the frame around it gets 16.
  const avatarRadius = Math.round(0.2 * avatar)
  // Heights of the stripes, from thick to thin. On a card 200 high they are 10, 6 and 3, so with 8
  // points of air the content starts at 27. A new stripe has to be added to that inset as well, or
  // the name would run into it.
  const first = Math.round(0.05 * cardHeight)
  const second = Math.round(0.03 * cardHeight)
  const third = Math.round(0.015 * cardHeight)
  // The stripes have no position of their own and stack in the order written. Both lines of the
  // stamp are hidden from screen readers, since they are decoration and tell nothing about her.
  return (
    <CardFace cardWidth={cardWidth} cardHeight={cardHeight} ground="#FFF8F0">
      <Shape width={cardWidth} height={first} color={accent} />
      <Shape width={cardWidth} height={second} color={amber} />
      <Shape width={cardWidth} height={third} color="#C44D2B" style={styles.lastStripe} />
      <CardContent
        inset={{ top: first + second + third + 8, right: margin, bottom: margin, left: margin }}
        style={styles.content}
      >
        <View style={styles.top}>
          <CardText
            font="bebasNeue"
            size={Math.round(0.065 * cardWidth)}
            color={text}
            numberOfLines={2}
            style={styles.name}
          >
            {toCardName(data)}
          </CardText>
          {data.jobTitle && (
            <View style={styles.titleRow}>
              <Shape width={3} color={accent} style={styles.dot} />
              <CardText font="raleway" size={Math.round(0.028 * cardWidth)} color={text} style={styles.title}>
                {data.jobTitle}
              </CardText>
              <Shape width={3} color={accent} style={styles.dot} />
            </View>
          )}
        </View>
        <View style={styles.bottom}>
          <View style={styles.details}>
            <CardText font="raleway" size={detail + 1} color={text} style={styles.handle}>
              {toCardHandle(data)}
            </CardText>
            {data.businessAddress && (
              <CardText font="raleway" size={detail} color={text} style={styles.address}>
                {data.businessAddress}
              </CardText>
            )}
            {data.businessHoursSummary && (
              <CardText font="raleway" size={detail - 1} color={amber} style={styles.hours}>
                {data.businessHoursSummary}
              </CardText>
            )}
            <CardText font="raleway" size={detail} color={accent} style={styles.link}>
              {data.displayLink}
            </CardText>
          </View>
          {data.avatarUrl ? (
            <Frame color={amber} line={3} gap={2} cornerRadius={avatarRadius + 4}>
              <CardPhoto url={data.avatarUrl} size={avatar} cornerRadius={avatarRadius} />
            </Frame>
          ) : (
            <Shape width={avatar} color={amber} style={{ borderRadius: avatarRadius, opacity: 0.15 }} />
          )}
        </View>
      </CardContent>
      <View style={[styles.stamp, { bottom: margin - 2, left: margin }]}>
        <CardText aria-hidden font="raleway" size={7} color={accent} style={styles.since}>
          EST.
        </CardText>
        <CardText aria-hidden font="bebasNeue" size={13} color={accent} style={styles.year}>
          2025
        </CardText>
      </View>
    </CardFace>
  )
}

/**
 * In the lower row the details take the width that the avatar leaves, so a long address wraps
 * beside it, and flex-end lines up their bottom edges. The stamp's opacity is on its box, which
 * fades the border and both words as one.
 */
const styles = StyleSheet.create({
  lastStripe: { opacity: 0.4 },
  content: { justifyContent: 'space-between', gap: 5, transformOrigin: 'left' },
  top: { gap: 5 },
  name: { letterSpacing: 1.5, textTransform: 'uppercase' },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: { borderRadius: 1.5, opacity: 0.5 },
  title: { flexShrink: 1, letterSpacing: 2.5, textTransform: 'uppercase', opacity: 0.55 },
  bottom: { flexDirection: 'row', alignItems: 'flex-end' },
  details: { flex: 1, gap: 2 },
  handle: { opacity: 0.55 },
  address: { opacity: 0.4 },
  hours: { marginTop: 1, opacity: 0.6 },
  link: { marginTop: 3, opacity: 0.7 },
  stamp: {
    position: 'absolute',
    alignItems: 'center',
    borderWidth: 1.5,
    borderColor: accent,
    borderRadius: 4,
    paddingHorizontal: 6,
    paddingVertical: 2,
    opacity: 0.3,
    transform: [{ rotate: '-6deg' }],
  },
  since: { letterSpacing: 3 },
  year: { marginTop: -2, letterSpacing: 1 },
})
