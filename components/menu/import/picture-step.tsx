/*
 * Shows either the chosen photo or a large button to pick one, with advice below. The parent owns
 * the picture: a pick goes up through `onChange`, and calling that with nothing clears it and
 * brings the pick button back.
 */
import Feather from '@expo/vector-icons/Feather'
import { Image } from 'expo-image'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { showAlert } from '@/platform/alert'
import { pickPhotos } from '@/platform/photo-picker'
import { logAppError } from '@/services/backend/log'
import { Button } from '../../ui/buttons/button'
import { Pressable } from '../../ui/buttons/pressable'
import { ThemedText } from '../../ui/text/themed-text'

/**
 * The size is kept with the address because the photo is scaled by its longer side before it is
 * read.
 */
export type Picture = { uri: string; width: number; height: number }

/**
 * `onChange` without an argument means that there is no picture any more.
 */
type Props = { picture?: Picture; onChange(picture?: Picture): void }

/**
 * Each line is also its own React key, so no two may be the same.
 */
const advice = [
  'Take a screenshot of your existing prices list',
  'Include service names, prices, description, and duration if available',
  'Make sure the font is clear and readable',
  'Avoid using images with too many colors or patterns',
]

/** Where she chooses the photo of her price list. */
export function PictureStep({ picture, onChange }: Props) {
  // Catches its own errors, because the button that starts it does nothing with the promise.
  const pick = async () => {
    try {
      const [photo] = await pickPhotos()
      // Only the first photo is used. If none comes back, nothing is reported and the step stays
      // as it was.
      if (photo) onChange(photo)
    } catch (error) {
      // Not awaited, so the alert doesn't have to wait for the log.
      void logAppError(error, 'pickImage', 'UploadServiceList')
      showAlert('Error', 'Unable to open this image. Please try another one.')
    }
  }
  return (
    <View style={styles.content}>
      {picture ? (
        <>
          <Image
            accessibilityLabel="Your price list"
            source={picture.uri}
            contentFit="contain"
            style={styles.picture}
          />
          <Button label="Change Image" kind="secondary" icon="refresh-cw" onPress={() => onChange()} />
        </>
      ) : (
        <Pressable label="Select a Screenshot" onPress={pick} style={styles.select}>
          <Feather name="image" size={36} color={Colors.primary} />
          <ThemedText type="defaultSemiBold" color="primaryDark">
            Select a Screenshot
          </ThemedText>
        </Pressable>
      )}
      <View style={styles.advice}>
        <ThemedText type="body" weight="600">
          How to get the best results:
        </ThemedText>
        {advice.map(line => (
          <ThemedText key={line} type="hint">
            • {line}
          </ThemedText>
        ))}
        <ThemedText type="hint">The AI will do the rest!</ThemedText>
      </View>
    </View>
  )
}

/**
 * `content` has no bottom padding because the list around it adds its own. The picture has a fixed
 * height and is fitted whole inside it, so a tall screenshot leaves bare sides, which the
 * background colour fills.
 */
const styles = StyleSheet.create({
  content: { gap: spacing.l, padding: spacing.l, paddingBottom: 0 },
  select: {
    height: 220,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.m,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: Colors.primary,
    borderRadius: radius.l,
    backgroundColor: Colors.highlight,
  },
  picture: { height: 320, borderRadius: radius.l, backgroundColor: Colors.backgroundTertiary },
  advice: { gap: spacing.s },
})
