/*
 * Draws a business card of words alone, in fixed colours on a dark ground. The content is centred
 * above a link that is pinned to the bottom edge, outside the column. Since the link may take
 * several lines, its measured height is kept in state and added to the content's bottom inset. So
 * the first render uses a height of 0, and the layout event brings a second one with the real
 * height.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { toCardHandle, toCardName } from './card-data'
import { CardContent, CardFace, type CardProps } from './card-face'
import { Shape } from './card-marks'
import { CardText, Sign } from './card-text'

/**
 * The name and handle use this, the job title and bio use sage, and lines, ornaments and link are
 * gold.
 */
const text = '#F5F0E8'
const gold = '#D4A574'
const sage = '#7BA38E'

/** Words alone in the middle of a dark card, with golden lines in its corners. */
export function CuteFloralCard({ data, cardWidth, cardHeight }: CardProps) {
  // At 400 wide the bottom inset is 16 + 6 + 0 + 4 = 26 at first, and 38 once a link 12 points
  // high has been measured. This settles, because the link's height depends on its text and the
  // card's width and not on this value. Moving the link into the content would break that.
  const [linkHeight, setLinkHeight] = useState(0)
  // Distance of the outer corner lines from the edges. The link is pinned 6 points above it, and
  // the content's bottom inset starts from the same sum, so the two must change together.
  const corner = Math.round(0.04 * cardWidth)
  // The inner set starts 5 points further in and is 8 shorter: at 400 wide, 16 to 56 outside and
  // 21 to 53 inside.
  const line = Math.round(0.1 * cardWidth)
  // Shared by the bio and the link. The bio's line height is fixed at 16 in the styles and doesn't
  // grow with it.
  const small = Math.round(0.022 * cardWidth)
  const inset = Math.round(0.06 * cardWidth) + 6
  return (
    <CardFace cardWidth={cardWidth} cardHeight={cardHeight} ground="#1B2D2A">
      <Corners inset={corner} length={line} opacity={0.45} />
      <Corners inset={corner + 5} length={line - 8} opacity={0.2} />
      <CardContent
        inset={{ top: inset, right: inset, bottom: corner + 6 + linkHeight + 4, left: inset }}
        style={styles.content}
      >
        <View style={styles.ornament}>
          <Shape width={14} height={1} color={gold} style={styles.fineLine} />
          <Shape width={4} color={gold} style={styles.diamond} />
          <Shape width={14} height={1} color={gold} style={styles.fineLine} />
        </View>
        <CardText
          font="cormorantGaramondSemiBold"
          size={Math.round(0.06 * cardWidth)}
          color={text}
          numberOfLines={2}
          style={[styles.centred, styles.name]}
        >
          {toCardName(data)}
        </CardText>
        {data.jobTitle && (
          <CardText
            font="montserrat"
            size={Math.round(0.026 * cardWidth)}
            color={sage}
            style={[styles.centred, styles.title]}
          >
            {data.jobTitle}
          </CardText>
        )}
        <View style={styles.divider}>
          <Sign size={12} color={gold} style={styles.leaf}>
            ❧
          </Sign>
          <View style={styles.stem}>
            <Shape width={18} height={1} color={gold} style={styles.stemLine} />
            <Shape width={5} color={gold} style={styles.diamond} />
            <Shape width={18} height={1} color={gold} style={styles.stemLine} />
          </View>
          <Sign size={12} color={gold} style={[styles.leaf, styles.mirrored]}>
            ❧
          </Sign>
        </View>
        {data.bio && (
          <CardText
            font="cormorantGaramondSemiBold"
            size={small}
            color={sage}
            numberOfLines={2}
            style={[styles.centred, styles.bio]}
          >
            {`"${data.bio}"`}
          </CardText>
        )}
        <CardText
          font="montserrat"
          size={Math.round(0.028 * cardWidth)}
          color={text}
          style={[styles.centred, styles.handle]}
        >
          {toCardHandle(data)}
        </CardText>
      </CardContent>
      <CardText
        font="montserrat"
        size={small}
        color={gold}
        numberOfLines={0}
        onLayout={event => setLinkHeight(event.nativeEvent.layout.height)}
        style={[styles.link, { right: inset, bottom: corner + 6, left: inset }]}
      >
        {data.displayLink}
      </CardText>
    </CardFace>
  )
}

/**
 * The length serves both lines of a corner, as the width of one and the height of the other.
 */
type CornersProps = { inset: number; length: number; opacity: number }

/** Two lines in each corner of the card, along its edges. */
const Corners = ({ inset, length, opacity }: CornersProps) =>
  [
    { top: inset, left: inset },
    { top: inset, right: inset },
    { bottom: inset, left: inset },
    { bottom: inset, right: inset },
  ].flatMap((corner, place) => {
    // Without as const the position would be typed as any string and the style would be refused.
    // Both lines share this object, and the two edges in it make them grow inwards from their
    // corner.
    const style = { position: 'absolute', opacity, ...corner } as const
    // flatMap puts the lines of the four corners in one flat list, so a key needs the corner's
    // place and the direction to be unique: "0-", "0|", "1-" and so on.
    return [
      <Shape key={`${place}-`} width={length} height={1} color={gold} style={style} />,
      <Shape key={`${place}|`} width={1} height={length} color={gold} style={style} />,
    ]
  })

/**
 * The diamonds are small squares turned by 45 degrees, and the second leaf is the same character
 * flipped sideways, so the divider is symmetrical.
 */
const styles = StyleSheet.create({
  content: { alignItems: 'center', justifyContent: 'center', gap: 6 },
  ornament: { flexDirection: 'row', alignItems: 'center', gap: 6, marginBottom: 2 },
  fineLine: { opacity: 0.4 },
  diamond: { transform: [{ rotate: '45deg' }], opacity: 0.5 },
  centred: { maxWidth: '100%', textAlign: 'center' },
  name: { letterSpacing: 1.5 },
  title: { letterSpacing: 3.5, textTransform: 'uppercase' },
  divider: { flexDirection: 'row', alignItems: 'center', gap: 6, marginVertical: 2 },
  leaf: { opacity: 0.4 },
  mirrored: { transform: [{ scaleX: -1 }] },
  stem: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  stemLine: { opacity: 0.35 },
  bio: { paddingHorizontal: 8, lineHeight: 16, opacity: 0.6 },
  handle: { opacity: 0.65 },
  link: { position: 'absolute', textAlign: 'center', letterSpacing: 1, opacity: 0.3 },
})
