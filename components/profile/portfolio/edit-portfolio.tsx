/*
 * Shows her photos in a two-column grid, where she can add, edit and delete them, one by one or
 * several together. The outer component owns the selection and derives both the header and the
 * tiles' mode from it, so an empty selection is what ends selecting. The grid reports a new
 * selection upwards and keeps only its own paging limit. It measures the photos within that limit,
 * places those it can, and raises the limit as she scrolls near the end.
 */
import { router } from 'expo-router'
import { useHeaderHeight } from 'expo-router/react-navigation'
import { useState } from 'react'
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { spacing } from '@/constants/layout'
import { usePhotoRemoval, usePhotos } from '@/hooks/data/portfolio'
import { showAlert } from '@/platform/alert'
import type { OwnImage } from '@/services/page/portfolio'
import { photoName } from '../../page/photos/photo-name'
import { PlusButton } from '../../ui/buttons/plus-button'
import { HeaderButton } from '../../ui/headers/header-button'
import { buildStackHeaderOptions } from '../../ui/headers/stack-header'
import { Stack } from '../../ui/screens/stack'
import { EmptyState } from '../../ui/states/empty-state'
import { LoadFailed } from '../../ui/states/load-failed'
import { Loading } from '../../ui/states/loading'
import { toGrid } from './photo-grid'
import { PhotoTile } from './photo-tile'
import { useGridShapes } from './use-grid-shapes'

/** The photos of her work. A long press begins to select several of them. */
export function EditPortfolio() {
  const { photos, error, refetch } = usePhotos()
  const remove = usePhotoRemoval()
  // Holds ids and not photos, so the selection still fits after the list has been loaded again
  // with new objects.
  const [selection, setSelection] = useState<number[]>([])
  // Photos that have left the list drop out here by themselves. After a deletion the count falls
  // to zero and the normal header returns, without anyone clearing the ids.
  const selected = photos?.filter(({ id }) => selection.includes(id)) ?? []

  const askToDelete = () =>
    showAlert('Confirm Delete', `Delete ${selected.length} image${selected.length === 1 ? '' : 's'}?`, [
      { text: 'Cancel', style: 'cancel' },
      {
        text: 'Delete',
        style: 'destructive',
        // The confirmation was given for the photos counted in the message, and this closure
        // removes exactly those.
        onPress: () => remove(selected, 'An error occurred while deleting the selected images.'),
      },
    ])

  // Rebuilt on each render, because the title shows the current count and "Delete" must act on the
  // current selection.
  const header = selected.length
    ? buildStackHeaderOptions({
        title: `${selected.length} selected`,
        headerLeft: () => (
          <HeaderButton label="Cancel" color="textSecondary" onPress={() => setSelection([])} />
        ),
        headerRight: () => <HeaderButton label="Delete" color="error" onPress={askToDelete} />,
      })
    : buildStackHeaderOptions({
        title: 'Portfolio',
        headerRight: () => <PlusButton label="Add an image" glass={false} onPress={openForm} />,
      })

  const paddingTop = useHeaderHeight() + spacing.s
  return (
    <>
      <Stack.Screen options={header} />
      {photos?.length ? (
        <Grid
          photos={photos}
          selected={selected}
          top={paddingTop}
          onSelect={photos => setSelection(photos.map(({ id }) => id))}
          onDelete={photo => remove([photo], 'An error occurred while deleting the image.')}
        />
      ) : (
        <View style={[styles.rest, { paddingTop }]}>
          {photos && <EmptyState icon="image" title={'No images yet! Click "+" to add your first one.'} />}
          {!photos && error && (
            <LoadFailed title="Unable to fetch portfolio images." error={error} onRetry={refetch} />
          )}
          {!photos && !error && <Loading />}
        </View>
      )}
    </>
  )
}

/**
 * Needs nothing from the component, so it lives outside. The header above calls it only on a
 * press, long after it is defined.
 */
const openForm = () => router.push('/main/dashboard/customize-profile/portfolio/portfolio-create')

/** How many photos are added each time she comes near the end. */
const portion = 20

/**
 * Used between columns, between tiles and in the placement, which must agree for the computed
 * column heights to match the screen.
 */
const gap = 8

type GridProps = {
  photos: OwnImage[]
  selected: OwnImage[]
  top: number
  /**
   * Receives the complete new selection and not just the photo that changed.
   */
  onSelect(selected: OwnImage[]): void
  onDelete(photo: OwnImage): void
}

/**
 * Photos pass through three stages: cut to the limit, measured, then placed. Placement stops at
 * the first photo of unknown shape, so fewer may be visible than the limit allows.
 */
function Grid({ photos, selected, top, onSelect, onDelete }: GridProps) {
  const { bottom } = useSafeAreaInsets()
  // In a window 390 wide, a column is 195 − 16 = 179. Two of them and the gap make 366, which
  // leaves 12 on either side once centred.
  const width = useWindowDimensions().width / 2 - 16
  const [limit, setLimit] = useState(portion)
  const shown = photos.slice(0, limit)
  const columns = toGrid(shown, useGridShapes(shown), { columnWidth: width, gap })
  // Counts the tiles really on screen, which tells whether the current portion is complete.
  const placed = columns.reduce((count, tiles) => count + tiles.length, 0)

  return (
    <ScrollView
      scrollEventThrottle={100}
      onScroll={({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }) => {
        // What is still hidden below. With content of 3000, an offset of 1500 and a view of 800,
        // 700 is left, less than one view, so it is time for more.
        const left = contentSize.height - contentOffset.y - layoutMeasurement.height
        // Grows only when the whole portion is placed, so photos still being measured don't make
        // the limit run ahead. It also ends the growth: with 35 photos the limit goes from 20 to
        // 40, and 35 never equals 40.
        if (left < layoutMeasurement.height && placed === limit) setLimit(limit + portion)
      }}
      contentContainerStyle={[styles.columns, { paddingTop: top, paddingBottom: bottom + spacing.xl }]}
    >
      {columns.map((tiles, column) => (
        <View key={column} style={{ width, gap }}>
          {tiles.map(({ photo, height }) => {
            // Compares by identity, which works because `selected` is filtered from the same
            // `photos` array.
            const isSelected = selected.includes(photo)
            return (
              <PhotoTile
                key={photo.id}
                photo={photo}
                name={photoName(photo, photos)}
                height={height}
                selection={selected.length ? { isSelected } : undefined}
                onToggle={() =>
                  onSelect(isSelected ? selected.filter(other => other !== photo) : [...selected, photo])
                }
                onDelete={() => onDelete(photo)}
              />
            )
          })}
        </View>
      ))}
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  rest: { flex: 1 },
  columns: { flexDirection: 'row', justifyContent: 'center', gap },
})
