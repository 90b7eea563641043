/*
 * Draws one photo of the grid, which acts either as a picture with a menu or as a checkbox. The
 * `selection` prop decides between the two: without it the menu is shown and a tap does nothing,
 * with it the menu gives way to a check mark and a tap toggles. A long press selects in both
 * modes, which is how selecting begins. The tile holds no state and reports each change to its
 * parent.
 */
import Feather from '@expo/vector-icons/Feather'
import { Image } from 'expo-image'
import { router } from 'expo-router'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { showAlert } from '@/platform/alert'
import type { PortfolioImage } from '@/services/page/portfolio'
import { Pressable } from '../../ui/buttons/pressable'
import { OptionsButton } from '../../ui/layers/options-button'

type Props = {
  photo: PortfolioImage
  /** For screen readers. */
  name: string
  /**
   * Worked out by the grid from the photo's shape. The width comes from the column.
   */
  height: number
  /** Left out while she isn't selecting photos. */
  selection?: { isSelected: boolean }
  /**
   * Called to select as well as to unselect. The parent knows the current state and works out
   * which it is.
   */
  onToggle(): void
  /**
   * Called after she has confirmed, so the parent can delete without asking again.
   */
  onDelete(): void
}

export function PhotoTile({ photo, name, height, selection, onToggle, onDelete }: Props) {
  // Passes only the id, so the edit screen has to find the photo itself.
  const edit = () =>
    router.push({
      pathname: '/main/dashboard/customize-profile/portfolio/portfolio-edit',
      params: { id: photo.id },
    })
  const askToDelete = () =>
    showAlert('Confirm Delete', 'Are you sure you want to delete this image?', [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Yes', style: 'destructive', onPress: onDelete },
    ])
  // The role follows the mode, so a screen reader announces a checkbox only while she is
  // selecting. The address is trimmed because the grid also accepts one with spaces in front,
  // which the image couldn't be relied on to load.
  return (
    <View style={[styles.tile, { height }]}>
      <Pressable
        role={selection ? 'checkbox' : 'button'}
        label={name}
        checked={selection?.isSelected}
        pressedOpacity={selection ? undefined : 1}
        onPress={() => {
          // Outside selecting, a tap has no effect, and a pressed opacity of 1 keeps the photo
          // from dimming as if it had one.
          if (selection) onToggle()
        }}
        onLongPress={() => {
          // A long press only ever adds. On a photo already selected it is ignored, so holding a
          // finger on it doesn't undo the choice.
          if (!selection?.isSelected) onToggle()
        }}
        delayLongPress={250}
        style={styles.fill}
      >
        <Image source={photo.image_url.trim()} contentFit="cover" style={styles.fill} />
        {selection?.isSelected && <View style={styles.shade} />}
        {selection && (
          <View style={[styles.mark, selection.isSelected && styles.marked]}>
            {selection.isSelected && <Feather name="check" size={16} color={Colors.textInverse} />}
          </View>
        )}
      </Pressable>
      {!selection && (
        <View style={styles.options}>
          <OptionsButton
            label={`Options for ${name}`}
            icon="more-vertical"
            color="white"
            groundStyle={styles.optionsGround}
            shift={110}
            items={[
              { label: 'Edit', onPress: edit },
              { label: 'Delete', destructive: true, onPress: askToDelete },
            ]}
          />
        </View>
      )}
    </View>
  )
}

/**
 * Lies behind the white menu icon and the empty check mark, so both stay visible on a bright
 * photo.
 */
const dark = 'rgba(0, 0, 0, 0.35)'

/**
 * The tile clips its content, which gives the photo the rounded corners. `mark` is a circle, as
 * its radius of 13 is half of 26, and `marked` comes after it in the style list to replace the
 * dark ground.
 */
const styles = StyleSheet.create({
  tile: { borderRadius: radius.m, overflow: 'hidden', backgroundColor: Colors.backgroundTertiary },
  fill: { flex: 1 },
  shade: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.1)' },
  mark: {
    position: 'absolute',
    top: spacing.s,
    left: spacing.s,
    width: 26,
    height: 26,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: 'white',
    borderRadius: 13,
    backgroundColor: dark,
  },
  marked: { backgroundColor: Colors.primary },
  options: { position: 'absolute', top: 0, right: 0 },
  optionsGround: { padding: 5, borderRadius: 14, backgroundColor: dark },
})
