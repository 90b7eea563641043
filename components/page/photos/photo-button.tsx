/*
 * Draws one photo as a button. The accent colour fills the frame behind the picture, which is
 * cropped to cover it, and a press hands the whole photo back to the caller.
 */
import { Image, type ImageLoadEventData } from 'expo-image'
import type { StyleProp, ViewStyle } from 'react-native'
import { StyleSheet } from 'react-native'
import type { PortfolioImage } from '@/services/page/portfolio'
import { Pressable } from '../../ui/buttons/pressable'
import { usePageLook } from '../look/page-look'
import { photoName } from './photo-name'

type Props = {
  photo: PortfolioImage
  /** All of them. */
  photos: PortfolioImage[]
  onPress(photo: PortfolioImage): void
  /** Gets the photo's own size. */
  onLoad?(size: ImageLoadEventData['source']): void
  /**
   * Has to bring the frame's size, as the picture only stretches to fill it. It is applied last,
   * so it can also replace the accent ground.
   */
  style: StyleProp<ViewStyle>
}

/** A photo of her work that fills its frame and opens when it is pressed. */
export function PhotoButton({ photo, photos, onPress, onLoad, style }: Props) {
  const { accent } = usePageLook().colors
  return (
    <Pressable
      label={photoName(photo, photos)}
      pressedOpacity={0.9}
      onPress={() => onPress(photo)}
      style={[styles.frame, { backgroundColor: accent }, style]}
    >
      <Image
        source={photo.image_url}
        contentFit="cover"
        onLoad={({ source }) => onLoad?.(source)}
        style={styles.photo}
      />
    </Pressable>
  )
}

/**
 * Clipping makes the picture follow rounded corners that `style` may bring.
 */
const styles = StyleSheet.create({ frame: { overflow: 'hidden' }, photo: { flex: 1 } })
