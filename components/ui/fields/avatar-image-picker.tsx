/*
 * Shows the profile picture as a button, and replaces it with a photo she picks. A press runs one
 * chain: pick a photo, crop and shrink it to a square PNG, then upload the bytes through
 * `changePicture`. Upload failures are handled in `save` and all earlier ones in `pick`, so one
 * failure leads to one alert. `ProfilePicture` only draws and can be used without the picker.
 */
import { Image } from 'expo-image'
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator'
import { type PropsWithChildren, useState } from 'react'
import { ActivityIndicator, StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { changePicture, useSupabase, useUserId } from '@/hooks/data/user'
import { showAlert } from '@/platform/alert'
import { type ImagePickerAsset, pickPhotos } from '@/platform/photo-picker'
import { logAppError } from '@/services/backend/log'
import { hasFailed } from '@/utils/failure'
import { getInitials } from '@/utils/names'
import { whyNot } from '@/utils/refusal'
import { Pressable } from '../buttons/pressable'
import { Blur } from '../surfaces/blur'
import { ThemedText } from '../text/themed-text'

type Props = {
  /** Its first letter is shown if there is no picture. */
  fullName: string
  size?: number
}

/** Her profile picture. Pressing it lets her choose another. */
export function AvatarImagePicker({ fullName, size = 124 }: Props) {
  const userId = useUserId()
  const { avatarUrl } = useSupabase()
  // True from the moment a photo is chosen until the upload has ended, and not while the picker is
  // open.
  const [isSaving, setSaving] = useState(false)

  // Catches its own errors, so a failed upload never reaches the `catch` in `pick`, which would
  // log it and blame the picking.
  const save = async (png: ArrayBuffer) => {
    try {
      await changePicture(userId, png)
    } catch (error) {
      // Only a failure marked 'pictureNotShown' gets its text from `whyNot`; the others share one
      // fixed message.
      showAlert(
        'Error',
        hasFailed(error, 'pictureNotShown')
          ? whyNot(error, 'Error updating avatar URL')
          : 'Error uploading avatar',
      )
    }
  }

  const pick = async () => {
    try {
      const [photo] = await pickPhotos({ allowsEditing: true, aspect: [1, 1] })
      // Without a photo there is nothing to save. The `finally` below still runs, but `isSaving`
      // is already false then.
      if (!photo) return
      setSaving(true)
      await save(await squarePng(photo))
    } catch (error) {
      // Not awaited, so the alert doesn't wait for the log entry.
      void logAppError(error, 'pickImage', 'AvatarImagePicker', userId)
      showAlert('Error', 'An error occurred while picking the image. Please try again.')
    } finally {
      setSaving(false)
    }
  }

  return (
    <Pressable label="Change profile picture" busy={isSaving} onPress={pick}>
      <ProfilePicture avatarUrl={avatarUrl} fullName={fullName} size={size}>
        {isSaving && (
          <View style={styles.cover}>
            <Blur intensity={65} tint="dark" />
            <ActivityIndicator size="large" color={Colors.textInverse} />
          </View>
        )}
      </ProfilePicture>
    </Pressable>
  )
}

type PictureProps = PropsWithChildren<{ avatarUrl: string | null; fullName: string; size: number }>

/**
 * The children are drawn last and so lie over the picture, clipped to the circle. Without a URL it
 * shows one initial, or "?" if the name yields none.
 */
export const ProfilePicture = ({ avatarUrl, fullName, size, children }: PictureProps) => (
  <View style={[styles.circle, { width: size, height: size, borderRadius: size / 2 }]}>
    {avatarUrl ? (
      <Image source={avatarUrl} contentFit="cover" style={StyleSheet.absoluteFill} />
    ) : (
      <ThemedText style={styles.initial}>{getInitials(fullName, 1) || '?'}</ThemedText>
    )}
    {children}
  </View>
)

/** Sharp enough for a whole screen's width. */
const largestSide = 1_024

/** Crops and shrinks the picture for storing. A phone lets her crop it while choosing, a browser doesn't. */
async function squarePng({ uri, width, height }: ImagePickerAsset): Promise<ArrayBuffer> {
  // The largest square that fits, cut from the middle. A photo of 3000 × 2000 gives a side of 2000
  // with its origin at 500, 0, and is then shrunk to 1024. One of 800 × 600 gives 600 and stays at
  // 600, since the picture is never enlarged.
  const side = Math.min(width, height)
  const picture = await ImageManipulator.manipulate(uri)
    .crop({
      originX: Math.floor((width - side) / 2),
      originY: Math.floor((height - side) / 2),
      width: side,
      height: side,
    })
    .resize({ width: Math.min(side, largestSide) })
    .renderAsync()
  const file = await picture.saveAsync({ format: SaveFormat.PNG })
  // The saved picture is only known by its URI, so its bytes are read back with `fetch`.
  return (await fetch(file.uri)).arrayBuffer()
}

const styles = StyleSheet.create({
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: '#F3F4F6',
  },
  initial: { fontSize: 24, lineHeight: 30, fontWeight: 'bold', color: '#9CA3AF' },
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
})
