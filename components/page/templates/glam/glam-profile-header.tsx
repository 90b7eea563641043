/*
 * Lays out a welcome text and a round photo side by side, with sizes worked out from the width of
 * the window. The room left after the margins is split 60 to 40 between text and photo. The photo
 * has a smallest size, so it can outgrow its column, and the text then gives way through padding
 * on its right. Lines whose data is missing are left out.
 */
import { Image } from 'expo-image'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { glamFontPairing } from '@/constants/page/font-pairings'
import { FittedText } from '../../look/fitted-text'
import { usePageLook } from '../../look/page-look'
import type { TemplateProps } from '../template-props'
import { ServiceWord } from './service-word'
import { Words } from './texts'

/** A welcome beside her photo. */
export function GlamProfileHeader({ avatarUrl, fullName, businessAddress, serviceText }: TemplateProps) {
  // The hook renders the header again when the window changes its width, so the sizes below follow
  // a rotation.
  const { width } = useWindowDimensions()
  const { background, secondary, accent } = usePageLook().colors
  // In a window of 390 points this is 390 - 48 - 16 = 326, which gives a text column of 195 and a
  // photo column of 130.
  const room = width - 2 * side - gap
  const photoColumn = Math.floor(0.4 * room)
  // A column of 130 would give 117, so the lower bound makes it 160 and the photo reaches 15
  // points over each side, within the gap of 16. In a window of 320 the column is 102 and the
  // overhang 29, so the text gets 13 points of padding. The upper bound of 300 is twice the border
  // radius of 150; a larger photo would no longer be a circle.
  const photoSize = Math.min(300, Math.max(160, Math.round(0.9 * photoColumn)))
  // On a narrow phone the photo is wider than its column.
  const overhang = (photoSize - photoColumn) / 2
  // Trimming comes first, since a space in front would make the first piece empty. A missing name
  // gives an empty string, and the line with "by" is left out.
  const [firstName] = (fullName ?? '').trim().split(' ')
  // City and state are shown together or not at all, so a blank one never leaves a stray comma.
  const city = businessAddress?.city.trim()
  const state = businessAddress?.state.trim()
  return (
    <View style={[styles.header, { backgroundColor: background }]}>
      <View style={{ width: Math.floor(0.6 * room), paddingRight: Math.max(0, overhang - gap) }}>
        <FittedText
          font={glamFontPairing.thin}
          minimumScale={0.7}
          allowFontScaling={false}
          style={[styles.small, { color: `${secondary}99` }]}
        >
          WELCOME TO MY BOOKING SITE
        </FittedText>
        <ServiceWord word={serviceText} />
        {firstName && (
          <View style={styles.nameLine}>
            <FittedText
              role="heading"
              font={glamFontPairing.thin}
              minimumScale={0.25}
              allowFontScaling={false}
              style={[styles.name, { color: `${secondary}CC` }]}
            >
              {`by ${firstName.toUpperCase()}`}
            </FittedText>
          </View>
        )}
        {city && state && (
          <Words face="medium" alpha="99" style={[styles.small, styles.place]}>
            Located in {city}, {state}
          </Words>
        )}
      </View>
      <View style={[styles.photoColumn, { width: photoColumn }]}>
        <View style={[styles.photo, { width: photoSize, height: photoSize, backgroundColor: accent }]}>
          {avatarUrl && (
            <Image
              source={avatarUrl}
              accessible
              accessibilityLabel={fullName ?? ''}
              contentFit="cover"
              style={styles.picture}
            />
          )}
        </View>
      </View>
    </View>
  )
}

/**
 * Both numbers are used in the styles as well as in the sum for `room`, so the columns fit the
 * window only while the two agree.
 */
const side = 24
const gap = 16

const styles = StyleSheet.create({
  header: { flexDirection: 'row', gap, paddingHorizontal: side },
  small: { fontSize: 12, lineHeight: 20, textAlign: 'center' },
  // Small letters stay clear of the large word, too.
  nameLine: { minHeight: 50, justifyContent: 'center' },
  name: { fontSize: 40, textAlign: 'center' },
  place: { fontSize: 9, letterSpacing: 0.5, textTransform: 'uppercase' },
  photoColumn: { alignItems: 'center' },
  photo: { overflow: 'hidden', borderRadius: 150 },
  picture: { flex: 1 },
})
