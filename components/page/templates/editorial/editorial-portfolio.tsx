/*
 * Lays the photos out in a row that scrolls sideways and opens the pressed one in a viewer. The
 * block width gives the card width, which in turn gives the snap interval, so the three must
 * change together. The one piece of shared state is the open photo: the cards set it and closing
 * the viewer clears it. Without photos a plain band with a notice takes the place of all this.
 */
import { type ComponentProps, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import type { PortfolioImage } from '@/services/page/portfolio'
import { usePageLook } from '../../look/page-look'
import { PhotoButton } from '../../photos/photo-button'
import { PhotoViewer } from '../../photos/photo-viewer'
import { Block, type SectionProps, useBlockWidth } from './block'
import { ScallopEdge } from './scallop-edge'
import { SectionTitle, Words } from './texts'

/** Her photos side by side, two of them in view. */
export function EditorialPortfolio({ portfolioImages: photos, isFirstSection }: SectionProps) {
  const { accent } = usePageLook().colors
  // Takes off the padding on both sides and the one gap between two cards, then halves the rest. A
  // block 352 wide gives (352 - 64 - 8) / 2 = 140, and the row snaps every 148.
  const width = (useBlockWidth() - 2 * styles.band.paddingHorizontal - gap) / 2
  // Null means that no photo is open. The setter itself serves as the cards' onPress, so what a
  // button hands over becomes the open photo.
  const [opened, open] = useState<PortfolioImage | null>(null)
  // Comes after the hooks, as photos may arrive or go between renders and the hooks must still run
  // in the same order.
  if (photos.length === 0) {
    return (
      <Block ground="primary" style={styles.band}>
        <SectionTitle id="portfolio" color="secondary">
          PORTFOLIO
        </SectionTitle>
        <Words face="italic" color="secondary" style={styles.empty}>
          Gallery coming soon
        </Words>
      </Block>
    )
  }
  // As the first section it leaves out the upper scallops, while the lower ones are drawn in
  // either case.
  return (
    <View>
      {!isFirstSection && (
        <Block ground="background" isWindow>
          <ScallopEdge direction="down" scallopsColor={accent} />
        </Block>
      )}
      <Block ground="accent" style={styles.band}>
        <SectionTitle id="portfolio" color="secondary">
          PORTFOLIO
        </SectionTitle>
        {/* A browser snaps only where it pages, a phone only where it has an interval. */}
        <ScrollView
          horizontal
          pagingEnabled
          snapToInterval={width + gap}
          decelerationRate="fast"
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={styles.photos}
        >
          {photos.map(photo => (
            <PhotoCard key={photo.id} photo={photo} photos={photos} width={width} onPress={open} />
          ))}
        </ScrollView>
        <Words color="secondary" style={styles.hint}>
          Swipe to explore • Tap to view
        </Words>
      </Block>
      <Block ground="background" isWindow>
        <ScallopEdge direction="up" scallopsColor={accent} />
      </Block>
      <PhotoViewer photos={photos} photo={opened} onClose={() => open(null)} />
    </View>
  )
}

type CardProps = Pick<ComponentProps<typeof PhotoButton>, 'photo' | 'photos' | 'onPress'> & { width: number }

/** Takes the shape of its photo once that is there. */
function PhotoCard({ width, ...photo }: CardProps) {
  // Width divided by height, and 1, a square, until the photo has loaded. A size of 600 by 800
  // gives 0.75, so a card 140 wide grows to about 187 high. The "|| 1" catches a width of 0 and
  // the NaN of 0 / 0, by which the height could not be divided.
  const [shape, setShape] = useState(1)
  return (
    <PhotoButton
      {...photo}
      onLoad={size => setShape(size.width / size.height || 1)}
      style={[styles.card, { width, height: width / shape }]}
    />
  )
}

/**
 * Used for the card width, the snap interval and the row's own spacing, so that they can't drift
 * apart. It has to come before the styles, which read it at once.
 */
const gap = 8

/**
 * The horizontal padding of the band is also read as a number for the card width, so it can't
 * become a percentage.
 */
const styles = StyleSheet.create({
  band: { paddingVertical: 24, paddingHorizontal: 32 },
  photos: { alignItems: 'center', gap, paddingTop: 24, paddingBottom: 16 },
  card: { borderRadius: 16, boxShadow: '0 4px 8px rgba(0, 0, 0, 0.12)' },
  hint: { paddingTop: 12, fontSize: 13, textAlign: 'center', opacity: 0.6 },
  empty: { paddingTop: 24, fontSize: 16, textAlign: 'center', opacity: 0.8 },
})
