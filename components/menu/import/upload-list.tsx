import { useMutation } from '@tanstack/react-query'
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator'
import { useEffect, useState } from 'react'
import { ActivityIndicator, StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { useServiceImport } from '@/hooks/data/services'
import { useForm } from '@/hooks/use-form'
import { showAlert } from '@/platform/alert'
import { readPriceList } from '@/services/menu/price-list'
import type { PriceList } from '@/utils/price-list'
import { Button } from '../../ui/buttons/button'
import { ThemedText } from '../../ui/text/themed-text'
import { type Picture, PictureStep } from './picture-step'
import { ReviewStep } from './review-step'

type Draft = { picture?: Picture; list?: PriceList; step: 'picture' | 'review' }

const patienceMs = 20_000

/** Turns a photo of her price list into services. She chooses the photo, corrects what was found, and saves it. */
export function ServiceUploadListScreen() {
  const form = useForm<Draft>('price_list', { step: 'picture' })
  const { values, change } = form
  const { picture, list, step } = values
  const importServices = useServiceImport()
  const { mutate: read, reset: forget } = useMutation({ mutationFn: readPicture })
  const [isWaiting, setWaiting] = useState(false)
  useEffect(() => {
    if (!isWaiting) return
    const timer = setTimeout(() => {
      setWaiting(false)
      showAlert('Processing timeout', 'Image processing took too long. Please try again.')
    }, patienceMs)
    return () => clearTimeout(timer)
  }, [isWaiting])

  /** An answer that comes late still counts, unless she has chosen another photo. */
  const begin = (picture: Picture) => {
    setWaiting(true)
    read(picture, {
      onSuccess: list => change({ list, step: 'review' }),
      onError: () =>
        showAlert('Processing Error', 'We were unable to process the image. Please try again later.'),
      onSettled: () => setWaiting(false),
    })
  }

  return (
    <View style={styles.screen}>
      {list && step === 'review' ? (
        <ReviewStep
          list={list}
          onChange={sections => change({ list: { ...list, sections } })}
          onBack={() => change({ step: 'picture' })}
          onClose={form.cancel}
          isSaving={form.isSaving}
          onSave={() => form.submit(() => importServices(list.sections))}
        />
      ) : (
        <PictureStep
          picture={picture}
          onChange={picture => {
            forget()
            change({ picture, list: undefined })
          }}
          onCancel={form.cancel}
          action={
            // Processing the photo again would lose her corrections.
            list?.sections.length
              ? { label: 'Review', onPress: () => change({ step: 'review' }) }
              : { label: 'Process', disabled: !picture, onPress: () => picture && begin(picture) }
          }
        />
      )}
      {isWaiting && (
        <View role="alert" style={styles.veil}>
          <ActivityIndicator size="large" color={Colors.primary} />
          <ThemedText>Processing image...</ThemedText>
          <Button label="Cancel" kind="secondary" onPress={() => setWaiting(false)} />
        </View>
      )}
    </View>
  )
}

const largestSide = 600

async function readPicture({ uri, width, height }: Picture): Promise<PriceList> {
  const context = ImageManipulator.manipulate(uri)
  if (Math.max(width, height) > largestSide) {
    context.resize(width > height ? { width: largestSide } : { height: largestSide })
  }
  const small = await context.renderAsync()
  const { base64 = '' } = await small.saveAsync({ format: SaveFormat.JPEG, compress: 0.4, base64: true })
  return readPriceList(base64)
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  veil: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.l,
    backgroundColor: 'rgba(255, 255, 255, 0.95)',
  },
})
