/*
 * Draws a business card in two columns, words at 58% of the content's width and avatar at 42%. A
 * hairline frame and two L-shaped brackets, at the top left and bottom right, lie beneath the
 * content. The accent colour marks the frame, brackets, divider, photo borders and link, and the
 * text colour does the rest. Job title, address and portfolio photos are left out when she has
 * none, and the column closes up around them.
 */
import { StyleSheet, View } from 'react-native'
import { getCardColors } from '@/utils/page/card-colors'
import { usePageLook } from '../look/page-look'
import { toCardHandle, toCardName } from './card-data'
import { CardContent, CardFace, type CardProps } from './card-face'
import { CardPhoto, Shape } from './card-marks'
import { PairedText } from './card-text'

/** Words on the left and her photo on the right, in a fine frame. */
export function CustomClassicCard({ data, cardWidth, cardHeight }: CardProps) {
  const { ground, text, accent } = getCardColors(usePageLook().colors)
  // Has to stay larger than the frame's distance, or the words would touch the line. At 400 wide
  // it is 26 against 14, which leaves 12 points between them.
  const inset = Math.round(0.065 * cardWidth)
  // The brackets start 1 point further out than this and are 2 thick, so at 14 they run from 13 to
  // 15 and cover the hairline.
  const frame = Math.round(0.035 * cardWidth)
  // Length of both arms of a bracket. The two bars are pinned to the same corner and overlap
  // there; they are opaque, so the overlap doesn't show.
  const bracket = Math.round(0.08 * cardWidth)
  const detail = Math.round(0.026 * cardWidth)
  // Taken from the height: 80 on a card 200 high, well within the 42% column of about 146 that a
  // width of 400 leaves.
  const avatar = Math.round(0.4 * cardHeight)
  // Goes to the photo and to the tinted shape that stands in for it, so the outline is the same
  // either way.
  const avatarRadius = Math.round(0.18 * avatar)
  // At most three, and fewer if she has fewer; slice leaves her own list as it was. The count also
  // sets the space above the link, 2 points after photos and 4 without.
  const photos = data.portfolioImages.slice(0, 3)
  return (
    <CardFace cardWidth={cardWidth} cardHeight={cardHeight} ground={ground}>
      <View
        style={[styles.frame, { top: frame, right: frame, bottom: frame, left: frame, borderColor: accent }]}
      />
      {[
        { top: frame - 1, left: frame - 1 },
        { bottom: frame - 1, right: frame - 1 },
      ].map((corner, place) => [
        <Shape
          key={`${place}-`}
          width={bracket}
          height={2}
          color={accent}
          style={{ ...styles.bar, ...corner }}
        />,
        <Shape
          key={`${place}|`}
          width={2}
          height={bracket}
          color={accent}
          style={{ ...styles.bar, ...corner }}
        />,
      ])}
      <CardContent inset={{ top: inset, right: inset, bottom: inset, left: inset }} style={styles.columns}>
        <View style={styles.words}>
          <PairedText type="heading" size={Math.round(0.058 * cardWidth)} color={text} numberOfLines={2}>
            {toCardName(data)}
          </PairedText>
          {data.jobTitle && (
            <PairedText
              type="subheading"
              size={Math.round(0.03 * cardWidth)}
              color={text}
              isUppercase
              style={styles.title}
            >
              {data.jobTitle}
            </PairedText>
          )}
          <Shape width={28} height={2} color={accent} style={styles.divider} />
          <PairedText size={detail + 1} color={text} style={styles.handle}>
            {toCardHandle(data)}
          </PairedText>
          {data.businessAddress && (
            <PairedText size={detail} color={text} style={styles.address}>
              {data.businessAddress}
            </PairedText>
          )}
          {photos.length > 0 && (
            <View style={styles.photos}>
              {photos.map(({ image_url }, place) => (
                <View key={place} style={[styles.photo, { borderColor: accent }]}>
                  <CardPhoto url={image_url} size={Math.round(0.11 * cardHeight) - 1} cornerRadius={3.5} />
                </View>
              ))}
            </View>
          )}
          <PairedText size={detail} color={accent} style={{ marginTop: photos.length > 0 ? 2 : 4 }}>
            {data.displayLink}
          </PairedText>
        </View>
        <View style={styles.avatar}>
          {data.avatarUrl ? (
            <CardPhoto url={data.avatarUrl} size={avatar} cornerRadius={avatarRadius} />
          ) : (
            <Shape width={avatar} color={accent} style={{ borderRadius: avatarRadius, opacity: 0.15 }} />
          )}
        </View>
      </CardContent>
    </CardFace>
  )
}

/**
 * The radius of 4 less the border of 0.5 is the 3.5 given to the small photos, so change them
 * together. The left origin holds the left edge of the columns in place under any scaling.
 */
const styles = StyleSheet.create({
  frame: { position: 'absolute', borderWidth: 0.5, borderRadius: 4, opacity: 0.25 },
  bar: { position: 'absolute', borderRadius: 1 },
  columns: { flexDirection: 'row', alignItems: 'center', transformOrigin: 'left' },
  words: { width: '58%' },
  title: { marginTop: 4, opacity: 0.5 },
  divider: { marginVertical: 12, borderRadius: 1 },
  handle: { opacity: 0.6 },
  address: { marginTop: 2, opacity: 0.35 },
  photos: { flexDirection: 'row', gap: 4, marginTop: 4 },
  photo: { borderWidth: 0.5, borderRadius: 4, opacity: 0.85 },
  avatar: { width: '42%', alignItems: 'center' },
})
