/*
 * Draws a business card in fixed colours, whatever the look of her page. A dashed frame sits at a
 * margin, small signs and a strip of waves are placed relative to it, and the content column is
 * drawn last, over them. Without a photo, a pale circle of the same size takes its place, so the
 * column keeps its shape.
 */
import { StyleSheet, View } from 'react-native'
import { toCardHandle, toCardName } from './card-data'
import { CardContent, CardFace, type CardProps } from './card-face'
import { CardPhoto, Frame, Shape } from './card-marks'
import { CardText, Sign } from './card-text'

/**
 * The dashed frame repeats this colour as rgba(26, 26, 26, 0.12), so a change here needs the same
 * change in the styles.
 */
const text = '#1A1A1A'
/**
 * For the stars, the avatar's ring or empty circle, and the divider.
 */
const accent = '#FFB347'
/**
 * A paler tone for the tilde, the flower and the waves, which keeps them behind the stars.
 */
const scribble = '#FFD699'

/** Everything in the middle of a white card, with stars and scribbles around it. */
export function CuteDoodleCard({ data, cardWidth, cardHeight }: CardProps) {
  // Everything outside the content hangs on this. At 400 wide it is 16: the frame sits at 16, the
  // top star at 22 from the top and 26 from the right, and the waves start at 15, so they lie
  // across the frame's upper edge.
  const margin = Math.round(0.04 * cardWidth)
  // At 200 high this is 56, with a radius of 28. The ring's radius of 33 adds its line of 3 and
  // gap of 2.
  const avatar = Math.round(0.28 * cardHeight)
  // Keeps the content 10 points inside the dashed frame on the four sides.
  const inset = margin + 10
  return (
    <CardFace cardWidth={cardWidth} cardHeight={cardHeight} ground="#FFFFFF">
      <View
        style={[
          styles.frame,
          {
            top: margin,
            right: margin,
            bottom: margin,
            left: margin,
            borderWidth: Math.round(0.005 * cardWidth),
          },
        ]}
      />
      <Sign size={11} color={accent} style={[styles.sign, { top: margin + 6, right: margin + 10 }]}>
        ★
      </Sign>
      <Sign size={9} color={accent} style={[styles.sign, { bottom: margin + 10, left: margin + 10 }]}>
        ★
      </Sign>
      <Sign size={7} color={scribble} style={[styles.sign, { top: margin + 4, left: margin + 8 }]}>
        ~
      </Sign>
      <Sign size={8} color={scribble} style={[styles.sign, { bottom: margin + 6, right: margin + 14 }]}>
        ✿
      </Sign>
      <View style={[styles.waves, { top: margin - 1, right: margin + 20, left: margin + 20 }]}>
        <Sign size={10} color={scribble} numberOfLines={1} style={styles.wave}>
          {'∿'.repeat(15)}
        </Sign>
      </View>
      <CardContent inset={{ top: inset, right: inset, bottom: inset, left: inset }} style={styles.content}>
        {data.avatarUrl ? (
          <View style={styles.avatar}>
            <Frame color={accent} line={3} gap={2} cornerRadius={avatar / 2 + 5}>
              <CardPhoto url={data.avatarUrl} size={avatar} cornerRadius={avatar / 2} />
            </Frame>
          </View>
        ) : (
          <Shape width={avatar} color={accent} style={{ borderRadius: avatar / 2, opacity: 0.2 }} />
        )}
        <CardText
          font="cherryBomb"
          size={Math.round(0.052 * cardWidth)}
          color={text}
          numberOfLines={2}
          style={styles.centred}
        >
          {toCardName(data)}
        </CardText>
        {data.jobTitle && (
          <CardText
            font="poppins"
            size={Math.round(0.03 * cardWidth)}
            color={text}
            style={[styles.centred, styles.title]}
          >
            {data.jobTitle}
          </CardText>
        )}
        <View style={styles.divider}>
          <Shape width={16} height={1.5} color={accent} style={styles.dash} />
          <Sign size={Math.round(0.04 * cardWidth)} color={accent}>
            ★
          </Sign>
          <Shape width={16} height={1.5} color={accent} style={styles.dash} />
        </View>
        <CardText
          font="poppinsMedium"
          size={Math.round(0.028 * cardWidth)}
          color={text}
          style={[styles.centred, styles.handle]}
        >
          {toCardHandle(data)}
        </CardText>
      </CardContent>
    </CardFace>
  )
}

/**
 * The waves are fifteen characters on one line, and the strip hides whatever is wider or taller
 * than its box. The content centres its children at their own width, so maxWidth is what makes a
 * long name wrap within the card.
 */
const styles = StyleSheet.create({
  frame: {
    position: 'absolute',
    borderStyle: 'dashed',
    borderColor: 'rgba(26, 26, 26, 0.12)',
    borderRadius: 12,
  },
  sign: { position: 'absolute', opacity: 0.45 },
  waves: { position: 'absolute', height: 12, alignItems: 'center', overflow: 'hidden' },
  wave: { letterSpacing: -0.5, opacity: 0.3 },
  content: { alignItems: 'center', justifyContent: 'center', gap: 4 },
  avatar: { marginBottom: 4 },
  centred: { maxWidth: '100%', textAlign: 'center' },
  title: { opacity: 0.6 },
  divider: { flexDirection: 'row', alignItems: 'center', gap: 8, marginVertical: 2 },
  dash: { opacity: 0.35 },
  handle: { opacity: 0.55 },
})
