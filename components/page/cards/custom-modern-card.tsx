/*
 * Draws a business card with two full-height bars on the left and a content column that is pushed
 * to its two ends: name, job title and bio above, avatar, handle, address and link below. The bars
 * and a small grid of dots are drawn first, so long words run over them. Widths decide the bars,
 * margins and type, and the height decides the avatar.
 */
import { StyleSheet, View } from 'react-native'
import { getCardColors } from '@/utils/page/card-colors'
import { usePageLook } from '../look/page-look'
import { toCardHandle, toCardName } from './card-data'
import { CardContent, CardFace, type CardProps } from './card-face'
import { CardPhoto, Frame, Shape } from './card-marks'
import { PairedText } from './card-text'

/** Her name and bio at the top, how to find her at the bottom, beside two upright bars. */
export function CustomModernCard({ data, cardWidth, cardHeight }: CardProps) {
  // The accent is for the bars, dots, dash, avatar ring and link. Words other than the link use
  // the text colour, dimmed by the opacities in the styles.
  const { ground, text, accent } = getCardColors(usePageLook().colors)
  // Also places the dots, so their box shares the top and right edges of the content.
  const margin = Math.round(0.065 * cardWidth)
  // The thick bar starts 3 points after this one. At 400 wide the thin bar covers 0 to 2 and the
  // thick one 5 to 12.
  const thinBar = Math.round(0.006 * cardWidth)
  // Both bars count towards the left inset of the content, so wider bars push the words along: 26
  // + 2 + 7 + 8 = 43 points at 400 wide.
  const thickBar = Math.round(0.018 * cardWidth)
  // Base for the small type: the address uses it as it is, the link adds 1 and the handle adds 2,
  // so their order of size holds at any width.
  const detail = Math.round(0.025 * cardWidth)
  // Half of this is the radius, which makes a circle. At 200 high that is 48 and 24, and the ring
  // gets 28: the radius plus its line of 2 and gap of 2.
  const avatar = Math.round(0.24 * cardHeight)
  return (
    <CardFace cardWidth={cardWidth} cardHeight={cardHeight} ground={ground}>
      <Shape width={thinBar} height={cardHeight} color={accent} style={styles.thinBar} />
      <Shape
        width={thickBar}
        height={cardHeight}
        color={accent}
        style={{ position: 'absolute', left: thinBar + 3 }}
      />
      <View style={[styles.dots, { top: margin, right: margin }]}>
        {Array.from({ length: 9 }, (_, place) => (
          <Shape
            key={place}
            width={3}
            color={accent}
            style={{ borderRadius: 1.5, opacity: 0.12 + 0.04 * (place % 3) }}
          />
        ))}
      </View>
      <CardContent
        inset={{ top: margin, right: margin, bottom: margin, left: margin + thinBar + thickBar + 8 }}
        style={styles.content}
      >
        <View>
          <PairedText type="heading" size={Math.round(0.064 * cardWidth)} color={text} numberOfLines={2}>
            {toCardName(data)}
          </PairedText>
          {data.jobTitle && (
            <View style={styles.titleRow}>
              <Shape width={12} height={1.5} color={accent} />
              <PairedText
                type="subheading"
                size={Math.round(0.028 * cardWidth)}
                color={text}
                isUppercase
                style={styles.title}
              >
                {data.jobTitle}
              </PairedText>
            </View>
          )}
          {data.bio && (
            <PairedText size={detail} color={text} numberOfLines={2} isSlanted style={styles.bio}>
              {data.bio}
            </PairedText>
          )}
        </View>
        <View style={styles.bottom}>
          <View style={styles.person}>
            {data.avatarUrl ? (
              <Frame color={accent} line={2} gap={2} cornerRadius={avatar / 2 + 4}>
                <CardPhoto url={data.avatarUrl} size={avatar} cornerRadius={avatar / 2} />
              </Frame>
            ) : (
              <Shape width={avatar} color={accent} style={{ borderRadius: avatar / 2, opacity: 0.15 }} />
            )}
            <View style={styles.details}>
              <PairedText size={detail + 2} color={text} style={styles.handle}>
                {toCardHandle(data)}
              </PairedText>
              {data.businessAddress && (
                <PairedText size={detail} color={text} style={styles.address}>
                  {data.businessAddress}
                </PairedText>
              )}
            </View>
          </View>
          <PairedText size={detail + 1} color={accent} style={styles.link}>
            {data.displayLink}
          </PairedText>
        </View>
      </CardContent>
    </CardFace>
  )
}

/**
 * The width of 24 is what breaks nine dots into rows of three: three dots and two gaps take 19
 * points, a fourth would need 27. Their opacity then climbs by column, 0.12, 0.16, 0.20. In the
 * title row, flexShrink lets a long job title wrap beside the dash instead of running off the
 * card.
 */
const styles = StyleSheet.create({
  thinBar: { position: 'absolute', opacity: 0.35 },
  dots: { position: 'absolute', width: 24, flexDirection: 'row', flexWrap: 'wrap', gap: 5 },
  content: { justifyContent: 'space-between', gap: 6, transformOrigin: 'left' },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 6 },
  title: { flexShrink: 1, opacity: 0.45 },
  bio: { marginTop: 6, opacity: 0.35 },
  bottom: { gap: 6 },
  person: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  details: { flex: 1, gap: 1 },
  handle: { opacity: 0.7 },
  address: { opacity: 0.3 },
  link: { textAlign: 'right' },
})
