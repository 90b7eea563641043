/*
 * Shows photos side by side in a pager, each fitted whole into a box of the same height. The box
 * follows the measured width and the photos' shapes, within fixed limits.
 */
import Feather from '@expo/vector-icons/Feather'
import { Image } from 'expo-image'
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius } from '@/constants/layout'
import { usePhotoShapes } from '../../page/photos/use-photo-shapes'

const lowest = 200
const highest = 500

/** One photo, or several to swipe through, with nothing cut off. */
export function WholePhotos({ photos }: { photos: { image_url: string }[] }) {
  // Zero until the first layout, so the box starts at its lowest height.
  const [width, setWidth] = useState(0)
  const shapes = usePhotoShapes(photos)
  // A photo of unknown shape counts as 0 high, since it divides by infinity. At a width of 400,
  // shapes 2 and 0.5 give 200 and 800; the tallest counts, and the limit makes it 500.
  const heights = photos.map(({ image_url }) => width / (shapes.get(image_url) ?? Number.POSITIVE_INFINITY))
  const height = Math.min(highest, Math.max(lowest, ...heights))
  return (
    <View onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)} style={{ height }}>
      <ScrollView horizontal pagingEnabled showsHorizontalScrollIndicator={false}>
        {photos.map(({ image_url }, place) => (
          <Image
            key={image_url}
            accessibilityLabel={`Photo ${place + 1} of ${photos.length}`}
            source={image_url}
            contentFit="contain"
            style={[styles.photo, { width, height }]}
          />
        ))}
      </ScrollView>
      {photos.length > 1 && (
        <View style={styles.arrows}>
          <Feather name="chevron-left" size={28} color={Colors.textPrimary} />
          <Feather name="chevron-right" size={28} color={Colors.textPrimary} />
        </View>
      )}
    </View>
  )
}

/**
 * The arrows only hint at swiping. They lie over the pager and must let touches through.
 */
const styles = StyleSheet.create({
  photo: { borderRadius: radius.m },
  arrows: {
    ...StyleSheet.absoluteFill,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    opacity: 0.4,
    pointerEvents: 'none',
  },
})
