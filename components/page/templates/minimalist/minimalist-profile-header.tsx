/*
 * Draws the head of the page from top to bottom: photo, name, job title, booking bar and the links
 * of the social section. Sizes come from the window, and colours from the page's look. Job title
 * and social links are left out when there are none, while the photo's box keeps its height even
 * without a photo.
 */
import { Image } from 'expo-image'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { openTypedLink } from '@/actions/open-typed-link'
import { minimalistFontPairing } from '@/constants/page/font-pairings'
import { Pressable } from '../../../ui/buttons/pressable'
import { FittedText } from '../../look/fitted-text'
import { usePageLook } from '../../look/page-look'
import { useFluidSize } from '../../look/use-fluid-size'
import type { TemplateProps } from '../template-props'
import { Words } from './texts'

/**
 * Her photo over the whole width, with her name across its lower edge. A long name, in smaller letters, stands below it.
 */
export function MinimalistProfileHeader({ avatarUrl, fullName, username, jobTitle, links }: TemplateProps) {
  const { width, height } = useWindowDimensions()
  const sized = useFluidSize()
  const { background, primary, secondary, accent } = usePageLook().colors
  // These links are picked out, not taken away: the links section gets the full list too.
  const social = links.filter(({ section }) => section === 'social')
  // Kept in a constant because the line height is reckoned from it: a size of 16 gives 18.4,
  // rounded up to 19.
  const bookSize = sized(0.038, 13, 16)
  // `username` is a string even if she has none, so the length can be read below. With both empty,
  // the name is an empty text.
  const name = fullName || username
  // A phone of 390 by 844 gets 390 / 0.75 = 520. A window of 1440 by 900 would get about 1108, but
  // being wider than high it is held to 0.6 * 900 = 540. Infinity means no cap in an upright or
  // square window.
  const photoHeight = Math.min(
    width / (width < 768 ? 0.75 : 1.3),
    width > height ? 0.6 * height : Number.POSITIVE_INFINITY,
  )
  // The two letters added to some colours are their alpha, so these colours must be hex with six
  // digits: F5 is about 96 percent, CC 80 and 66 40. A name of up to 20 characters gets
  // `acrossEdge`; from 21 on it stays below the photo.
  return (
    <View style={{ backgroundColor: background }}>
      <View style={{ height: photoHeight, backgroundColor: `${accent}F5` }}>
        {avatarUrl && (
          <Image
            source={avatarUrl}
            accessible
            accessibilityLabel={name}
            contentFit="cover"
            style={styles.photo}
          />
        )}
      </View>
      <View style={[styles.name, name.length <= 20 && styles.acrossEdge]}>
        <FittedText
          role="heading"
          font={minimalistFontPairing.heading}
          minimumScale={0.2}
          allowFontScaling={false}
          style={[
            styles.centred,
            { fontSize: 0.2 * width },
            // In one object, since a browser draws no shadow otherwise.
            {
              textShadowOffset: { width: 0, height: 2 },
              textShadowRadius: 6,
              textShadowColor: `${background}66`,
            },
          ]}
        >
          {name}
        </FittedText>
      </View>
      {jobTitle && (
        <Words face="subheadingSemiBold" style={[styles.centred, { fontSize: sized(0.035, 14, 18) }]}>
          {jobTitle}
        </Words>
      )}
      <View style={[styles.book, { backgroundColor: primary }]}>
        <Words
          face="heading"
          color="background"
          style={{ fontSize: bookSize, lineHeight: Math.ceil(1.15 * bookSize), letterSpacing: 1 }}
        >
          BOOK WITH ME
        </Words>
      </View>
      {social.length > 0 && (
        <View style={styles.social}>
          {social.map(({ id, name, url }) => (
            <Pressable
              key={id}
              role="link"
              label={name || url || 'Link'}
              onPress={() => openTypedLink(url)}
              style={styles.link}
            >
              <Words
                face="subheading"
                style={[styles.linkName, { fontSize: sized(0.028, 11, 13), color: `${secondary}CC` }]}
              >
                {name || url}
              </Words>
            </Pressable>
          ))}
        </View>
      )}
    </View>
  )
}

/**
 * `acrossEdge` pulls its box of at least 104 up by 52, half its least height, so a name centred in
 * it sits on the photo's lower edge. Change both numbers together. Its `paddingTop` of 0 must come
 * after the 12 of `name`, or the centre would shift.
 */
const styles = StyleSheet.create({
  photo: { flex: 1 },
  name: { paddingTop: 12, paddingHorizontal: 12 },
  // Also a name that is drawn a little smaller stands across the edge.
  acrossEdge: { minHeight: 104, justifyContent: 'center', marginTop: -52, paddingTop: 0 },
  centred: { textAlign: 'center', textTransform: 'uppercase' },
  book: { alignItems: 'center', marginTop: 16, paddingVertical: 14 },
  social: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', paddingTop: 4 },
  link: { maxWidth: '100%', minHeight: 44, justifyContent: 'center', paddingHorizontal: 10 },
  linkName: { opacity: 0.7, textTransform: 'uppercase' },
})
