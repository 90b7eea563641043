/*
 * Asks for access to the photos, lets her pick several and starts to store them. The running
 * upload goes to the owner through `onUpload`, and its state comes back as `isUploading`, so this
 * component keeps nothing itself and can close while the work goes on.
 */
import Feather from '@expo/vector-icons/Feather'
import { ActivityIndicator, StyleSheet } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { uploadPhotos } from '@/hooks/data/portfolio'
import { useUserId } from '@/hooks/data/user'
import { showAlert } from '@/platform/alert'
import { type ImagePickerAsset, mayPickPhotos, pickPhotos } from '@/platform/photo-picker'
import { currentUserId } from '@/platform/session'
import { logAppError } from '@/services/backend/log'
import { Pressable } from '../../ui/buttons/pressable'
import { ThemedText } from '../../ui/text/themed-text'
import { toJpeg } from './to-jpeg'

/** Photos that are being stored. The draft of the form holds them, so that this goes on while its sheet is closed. */
export type Upload = {
  /** In the order in which she picked them; none if it failed, and null if she gave up. */
  addresses: Promise<string[] | null>
  /**
   * Only raises a flag, which the upload sees when it calls `isOver`.
   */
  giveUp(): void
}

function startUpload(userId: string, photos: ImagePickerAsset[]): Upload {
  let isGivenUp = false
  // Functions rather than started conversions: no photo is turned into a JPEG before
  // `uploadPhotos` calls its reader.
  const readers = photos.map(
    ({ uri }) =>
      () =>
        toJpeg(uri),
  )
  // Looks up the session at each call, so signing out or changing the account midway also ends the
  // upload.
  const isOver = () => isGivenUp || currentUserId() !== userId
  return {
    addresses: uploadPhotos(userId, readers, isOver).catch(error => {
      // A failure after the end is no news to her: no log, no alert, and null instead of the empty
      // list.
      if (isOver()) return null
      void logAppError(error, 'uploadImages', 'PortfolioImagePicker', userId)
      showAlert('Error', 'Failed to process images')
      return []
    }),
    giveUp() {
      isGivenUp = true
    },
  }
}

type Props = { isUploading: boolean; onUpload(upload: Upload): void }

/** Lets her pick photos of her work and stores them. */
export function PortfolioImagePicker({ isUploading, onUpload }: Props) {
  const userId = useUserId()

  const pick = async () => {
    const photos = await choosePhotos().catch(error => {
      void logAppError(error, 'pickImage', 'PortfolioImagePicker', userId)
      showAlert('Error', 'Error picking image')
    })
    // Nothing starts after an error (undefined), or when access was refused or nothing was picked
    // (empty).
    if (photos?.length) onUpload(startUpload(userId, photos))
  }

  const text = isUploading ? 'Uploading...' : 'Upload from camera roll'
  return (
    <Pressable label={text} busy={isUploading} onPress={pick} style={styles.box}>
      {isUploading ? (
        <ActivityIndicator color={Colors.primary} />
      ) : (
        <Feather name="camera" size={28} color={Colors.primary} />
      )}
      <ThemedText type="body" weight="500" color="textSecondary">
        {text}
      </ThemedText>
    </Pressable>
  )
}

async function choosePhotos(): Promise<ImagePickerAsset[]> {
  // The ordered selection is what makes the order of her picks known.
  if (await mayPickPhotos()) return pickPhotos({ allowsMultipleSelection: true, orderedSelection: true })
  showAlert('Permission needed', 'Please allow access to your photos')
  return []
}

const styles = StyleSheet.create({
  box: {
    height: 200,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.m,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: Colors.primary,
    borderRadius: radius.l,
  },
})
