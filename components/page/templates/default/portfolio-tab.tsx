/*
 * Arranges the photos in three columns of equal width and opens the pressed one in a viewer. The
 * column width follows from the layout, and together with the photo shapes it determines the
 * height of each photo. The pressed photo is kept in state, and null means that the viewer has
 * nothing to show.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import type { PortfolioImage } from '@/services/page/portfolio'
import { PhotoButton } from '../../photos/photo-button'
import { toPhotoColumns } from '../../photos/photo-columns'
import { PhotoViewer } from '../../photos/photo-viewer'
import { usePhotoShapes } from '../../photos/use-photo-shapes'
import { PortfolioEmptyState } from '../../prompts/section-prompts'
import type { TemplateProps } from '../template-props'
import { SectionScroll } from './cards'
import { useDefaultTemplateLayout } from './use-default-template-layout'

/** Her photos in three columns, each in its own shape. */
export function PortfolioTab({ portfolioImages: photos, services, links }: TemplateProps) {
  const layout = useDefaultTemplateLayout()
  const { portfolioGap: gap, contentPaddingHorizontal, portfolioRadius: borderRadius } = layout
  // Two gaps and the padding on both sides are taken off before dividing. A phone 390 wide gives
  // (390 - 8 - 32) / 3, about 116.7. A very narrow window gives 0 and not a negative width.
  const width = Math.max(0, (layout.contentWidth - 2 * gap - 2 * contentPaddingHorizontal) / 3)
  const columns = toPhotoColumns(photos, usePhotoShapes(photos), { columns: 3, columnWidth: width, gap })
  const [opened, open] = useState<PortfolioImage | null>(null)

  // The buttons and the viewer get the full list in its original order, not the one split into
  // columns.
  return (
    <SectionScroll style={{ paddingTop: layout.portfolioPaddingTop }}>
      {photos.length === 0 && <PortfolioEmptyState size={width} />}
      <View style={[styles.columns, { gap }]}>
        {columns.map((column, place) => (
          <View key={place} style={{ width, gap }}>
            {column.map(({ photo, height }) => (
              <PhotoButton
                key={photo.id}
                photo={photo}
                photos={photos}
                onPress={open}
                style={{ height, borderRadius }}
              />
            ))}
          </View>
        ))}
      </View>
      <PhotoViewer
        photos={photos}
        photo={opened}
        onClose={() => open(null)}
        services={services}
        links={links}
      />
    </SectionScroll>
  )
}

const styles = StyleSheet.create({ columns: { flexDirection: 'row' } })
