/*
 * Draws the back of a business card: the page's link as a QR code, the readable address below it
 * and a faint ornament in the corner. The sizes of code and text are derived from the card's own
 * measures, and the colours come in ready to use.
 */
import { StyleSheet, View } from 'react-native'
import type { CardBackColors } from '../page/cards/card-designs'
import { QrCode } from '../ui/surfaces/qr-code'
import { ThemedText } from '../ui/text/themed-text'

type Props = CardBackColors & {
  profileLink: string
  displayLink: string
  cardWidth: number
  cardHeight: number
}

/** What stays free above and below, even if the code is large. */
const margin = 8
/**
 * Used in the layout and in the code's maxSize, so a change here keeps both in step.
 */
const gap = 10

/** The back of a business card: her page's address as a code and in words. */
export function CardBack({
  profileLink,
  displayLink,
  cardWidth,
  cardHeight,
  backgroundColor,
  qrColor,
  accentColor,
  textColor,
}: Props) {
  // The shorter side decides, so the code suits wide and tall cards. A card of 340 by 200 gives
  // 104; 104 / 42 rounds to 2, so the minimum of 4 per module applies.
  const size = Math.round(0.52 * Math.min(cardWidth, cardHeight))
  const fontSize = Math.round(cardWidth * 0.026)
  const lineHeight = Math.ceil(fontSize * 1.3)
  return (
    <View style={[styles.card, { width: cardWidth, height: cardHeight, backgroundColor }]}>
      <View style={[styles.corner, { borderColor: accentColor }]} />
      <View style={styles.tile}>
        <QrCode
          link={profileLink}
          label="QR code of your page"
          moduleSize={Math.max(4, Math.round(size / 42))}
          margin={Math.round(size * 0.06)}
          maxSize={cardHeight - 2 * margin - gap - lineHeight}
          color={qrColor}
          cornerRadius={10}
          radii={{ module: 3, ring: 8, centre: 5 }}
          logo={{ scale: 0.7, inset: 4 }}
        />
      </View>
      <ThemedText
        numberOfLines={1}
        // The card stays the same on every phone.
        allowFontScaling={false}
        weight="500"
        style={[styles.link, { color: textColor, fontSize, lineHeight }]}
      >
        {displayLink}
      </ThemedText>
    </View>
  )
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', justifyContent: 'center', gap, borderRadius: 16, overflow: 'hidden' },
  corner: {
    position: 'absolute',
    top: -1,
    right: -1,
    width: 40,
    height: 40,
    borderLeftWidth: 2,
    borderBottomWidth: 2,
    borderBottomLeftRadius: 16,
    opacity: 0.3,
  },
  tile: { borderRadius: 10, boxShadow: '0 1px 3px rgba(0, 0, 0, 0.2)' },
  link: { maxWidth: '92%', letterSpacing: 0.3 },
})
