/*
 * Draws a business card in fixed colours as a centred column over a diagonal gradient. The layers
 * depend on their order: gradient, sparkles, two rings that hang over opposite corners, then the
 * content. Sizes follow the card, and the sparkles are placed again whenever it changes size.
 * Without a photo, a tinted square with the same size and rounding fills its place.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { StyleSheet, View, type ViewStyle } from 'react-native'
import { toCardHandle, toCardName } from './card-data'
import { CardContent, CardFace, type CardProps } from './card-face'
import { CardPhoto, Frame, Shape } from './card-marks'
import { CardText, Sign } from './card-text'

/**
 * Used for the words, which differ by font, size and opacity.
 */
const text = '#4A3560'
const accent = '#FF85A2'
/**
 * Also colours the lower ring; the upper one has the accent.
 */
const sparkle = '#FFB6C8'

/**
 * The order is sign, size, place. The place can hold nothing but the four edges, so an entry can't
 * change the position or opacity that sparkles share.
 */
type Sparkle = [sign: '✦' | '✧', size: number, place: Pick<ViewStyle, 'top' | 'right' | 'bottom' | 'left'>]

/** Everything in the middle, on a soft gradient with sparkles. */
export function CutePastelCard({ data, cardWidth, cardHeight }: CardProps) {
  // The content stays 8 points further in than this at the sides, but just 8 from the top and
  // bottom, which leaves the column most of the height.
  const margin = Math.round(0.06 * cardWidth)
  // Base for the last two rows: at 400 wide it is 11, with the handle at 12 and the link at 10.
  const detail = Math.round(0.028 * cardWidth)
  // On a card 200 high this is 60, before the two frames around it.
  const avatar = Math.round(0.3 * cardHeight)
  // For an avatar of 60 this is 17, and the frames grow with it, to 20 for the inner and 24 for
  // the outer.
  const avatarRadius = Math.round(0.28 * avatar)
  // Built in the component because the places need its size. Each entry names one vertical and one
  // horizontal edge, so a sparkle keeps to its side as the card grows; the last two hang at 70 and
  // 60 points down a card 200 high. The order is fixed, which makes the index good enough as a
  // key.
  const sparkles: Sparkle[] = [
    ['✦', 10, { top: margin, left: margin + 6 }],
    ['✧', 14, { top: margin + 4, right: margin + 10 }],
    ['✦', 8, { bottom: margin + 8, left: margin + 18 }],
    ['✧', 12, { bottom: margin, right: margin + 4 }],
    ['✦', 6, { top: 0.35 * cardHeight, left: margin - 2 }],
    ['✦', 8, { top: 0.3 * cardHeight, right: margin }],
  ]
  // The ground is the gradient's middle colour, so the two match wherever the ground shows. The
  // gradient fills the card and has to stay first, or it would cover the sparkles and rings.
  return (
    <CardFace cardWidth={cardWidth} cardHeight={cardHeight} ground="#F3DFFF">
      <LinearGradient
        colors={['#FFE5EC', '#F3DFFF', '#E0E8FF']}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={StyleSheet.absoluteFill}
      />
      {sparkles.map(([sign, size, place], index) => (
        <Sign key={index} size={size} color={sparkle} style={[styles.sparkle, place]}>
          {sign}
        </Sign>
      ))}
      <View style={[styles.ring, { width: 40, height: 40, top: -8, right: -8, borderColor: accent }]} />
      <View style={[styles.ring, { width: 28, height: 28, bottom: -6, left: -6, borderColor: sparkle }]} />
      <CardContent inset={{ top: 8, right: margin + 8, bottom: 8, left: margin + 8 }} style={styles.content}>
        {data.avatarUrl ? (
          <View style={styles.avatar}>
            <Frame color={accent} line={2} gap={3} cornerRadius={avatarRadius + 7}>
              <Frame color="rgba(255,255,255,0.85)" line={1.5} gap={2} cornerRadius={avatarRadius + 3}>
                <CardPhoto url={data.avatarUrl} size={avatar} cornerRadius={avatarRadius} />
              </Frame>
            </Frame>
          </View>
        ) : (
          <Shape width={avatar} color={accent} style={{ borderRadius: avatarRadius, opacity: 0.15 }} />
        )}
        <CardText
          font="nunitoBold"
          size={Math.round(0.054 * cardWidth)}
          color={text}
          numberOfLines={2}
          style={[styles.centred, styles.name]}
        >
          {toCardName(data)}
        </CardText>
        {data.jobTitle && (
          <CardText
            font="nunito"
            size={Math.round(0.032 * cardWidth)}
            color={text}
            style={[styles.centred, styles.title]}
          >
            {data.jobTitle}
          </CardText>
        )}
        <View style={styles.divider}>
          <Shape width={18} height={1} color={accent} style={styles.line} />
          <Sign size={10} color={accent} style={styles.heart}>
            {heart}
          </Sign>
          <Shape width={18} height={1} color={accent} style={styles.line} />
        </View>
        <CardText font="nunitoSemiBold" size={detail + 1} color={text} style={styles.centred}>
          {toCardHandle(data)}
        </CardText>
        <CardText font="nunito" size={detail - 1} color={text} style={[styles.centred, styles.link]}>
          {data.displayLink}
        </CardText>
      </CardContent>
    </CardFace>
  )
}

/** The second character keeps phones from drawing an emoji, which is always red. */
const heart = '\u2665\uFE0E'

/**
 * The rings share a radius of 20. That is half of the larger one, and more than half of the
 * smaller one, where the platform limits it to a circle.
 */
const styles = StyleSheet.create({
  sparkle: { position: 'absolute', opacity: 0.5 },
  ring: { position: 'absolute', borderWidth: 1.5, borderRadius: 20, opacity: 0.15 },
  content: { alignItems: 'center', justifyContent: 'center', gap: 3 },
  avatar: { marginBottom: 4 },
  centred: { maxWidth: '100%', textAlign: 'center' },
  name: { marginTop: 2 },
  title: { opacity: 0.65 },
  divider: { flexDirection: 'row', alignItems: 'center', gap: 8, marginVertical: 3 },
  line: { opacity: 0.3 },
  heart: { opacity: 0.6 },
  link: { opacity: 0.35 },
})
