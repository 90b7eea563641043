import { ImageManipulator, SaveFormat } from 'expo-image-manipulator'

/** Sharp enough for a whole screen, and far smaller than what a camera makes. */
const largestSide = 2_400

/** Shrinks a photo for storing. The new file doesn't say where or when the photo was taken. */
export async function toJpeg(uri: string): Promise<ArrayBuffer> {
  const context = ImageManipulator.manipulate(uri)
  const whole = await context.renderAsync()
  // The picker's own numbers may be those of a photo that lies on its side.
  const { width, height } = whole
  if (Math.max(width, height) > largestSide) {
    context.resize(width > height ? { width: largestSide } : { height: largestSide })
  }
  const photo = await context.renderAsync()
  const file = await photo.saveAsync({ format: SaveFormat.JPEG, compress: 0.85 })
  // A phone has no room for many photos of this size.
  for (const part of [whole, photo, context]) part.release()
  return (await fetch(file.uri)).arrayBuffer()
}
