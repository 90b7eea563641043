/*
 * Leads from a photo to saved services in two steps on one sheet. The form's values hold the
 * photo, the found list and the step, and `step` decides the title, the buttons and the content.
 * 'Process' shrinks the photo and has it read, an answer stores the list and moves on to the
 * review, and 'Save' checks the ticked services before importing. The waiting veil has a state of
 * its own, apart from the request.
 */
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
import type { FoundSection, PriceList } from '@/utils/price-list'
import { Button } from '../../ui/buttons/button'
import { SheetScreen } from '../../ui/sheets/sheet-screen'
import { EmptyState } from '../../ui/states/empty-state'
import { SpokenText } from '../../ui/text/spoken-text'
import { FoundList, faultIn } from './found-list'
import { type Picture, PictureStep } from './picture-step'

/**
 * `list` belongs to `picture`: whoever changes the photo has to clear the list too. It stays when
 * she goes back to the photo, so that she can return to her corrections.
 */
type Draft = { picture?: Picture; list?: PriceList; step: 'picture' | 'review' }

/**
 * Twenty seconds, after which the veil goes and she is told.
 */
const patienceMs = 20_000

/** Turns a photo of her price list into services. She chooses the photo, corrects what was found, and saves it. */
export function ServiceUploadListScreen() {
  const form = useForm<Draft>('price_list', { step: 'picture' })
  const { values, change } = form
  const { picture, list, step } = values
  const importServices = useServiceImport()
  // `forget` detaches this screen from the running request, so the callbacks given to `read` no
  // longer fire. That is what keeps an old photo's answer from landing on a new one.
  const { mutate: read, reset: forget } = useMutation({ mutationFn: readPicture })
  const [isWaiting, setWaiting] = useState(false)
  // The timer runs only while the veil is up. It ends the waiting but not the request.
  useEffect(() => {
    if (!isWaiting) return
    const timer = setTimeout(() => {
      setWaiting(false)
      showAlert('Processing timeout', 'Image processing took too long. Please try again.')
    }, patienceMs)
    // Runs as soon as the waiting ends, by an answer or by 'Cancel', so the timeout alert can't
    // follow.
    return () => clearTimeout(timer)
  }, [isWaiting])

  /** An answer that comes late still counts, unless she has chosen another photo. */
  const begin = (picture: Picture) => {
    setWaiting(true)
    read(picture, {
      // List and step change together, so the review never opens without its list.
      onSuccess: list => change({ list, step: 'review' }),
      onError: () =>
        showAlert('Processing Error', 'We were unable to process the image. Please try again later.'),
      // Runs after success and failure alike. If the veil has already gone, it changes nothing.
      onSettled: () => setWaiting(false),
    })
  }

  // Undefined on the photo step, but an empty array when the photo held no services. The two look
  // different: the first shows the photo step, the second the 'No services found' text with 'Save'
  // disabled. Going back from an empty result offers 'Process' again, as there are no corrections
  // to lose.
  const sections = step === 'review' ? list?.sections : undefined
  const save = (sections: FoundSection[]) => {
    // Nothing is submitted while a ticked service has a fault, so the form doesn't start saving.
    const fault = faultIn(sections)
    return fault ? showAlert(...fault) : form.submit(() => importServices(sections))
  }

  return (
    <View style={styles.screen}>
      <SheetScreen
        {...(sections
          ? {
              title: 'Review Services',
              // While she is saving, she can't go back to the photo.
              leave: form.isSaving
                ? { label: 'Close', onPress: form.cancel }
                : { label: 'Back', onPress: () => change({ step: 'picture' }) },
              action: {
                label: form.isSaving ? 'Saving...' : 'Save',
                busy: form.isSaving,
                disabled: sections.length === 0,
                onPress: () => save(sections),
              },
            }
          : {
              title: 'Upload Service List',
              leave: { label: 'Cancel', onPress: form.cancel },
              // Processing the photo again would lose her corrections.
              action: list?.sections.length
                ? { label: 'Review', onPress: () => change({ step: 'review' }) }
                : { label: 'Process', disabled: !picture, onPress: () => picture && begin(picture) },
            })}
      >
        <FoundList
          sections={sections ?? []}
          total={list?.total ?? 0}
          onChange={sections => list && change({ list: { ...list, sections } })}
          instead={
            sections ? (
              <EmptyState
                icon="image"
                title="No services found"
                text="We couldn't extract any services from your image. Please try again later, or with a different image."
              />
            ) : (
              <PictureStep
                picture={picture}
                onChange={picture => {
                  forget()
                  change({ picture, list: undefined })
                }}
              />
            )
          }
        />
      </SheetScreen>
      {isWaiting && (
        <View role="alert" style={styles.veil}>
          <ActivityIndicator size="large" color={Colors.primary} />
          <SpokenText>Processing image...</SpokenText>
          <Button label="Cancel" kind="secondary" onPress={() => setWaiting(false)} />
        </View>
      )}
    </View>
  )
}

/**
 * In pixels, for the longer side of the photo that is sent.
 */
const largestSide = 600

/**
 * An error in any step here, from opening the photo to reading the list, rejects the promise and
 * ends in the 'Processing Error' alert.
 */
async function readPicture({ uri, width, height }: Picture): Promise<PriceList> {
  const context = ImageManipulator.manipulate(uri)
  if (Math.max(width, height) > largestSide) {
    // Only the longer side is given, and the other follows in proportion: 1200 by 2400 becomes 300
    // by 600. A photo of 500 by 400 isn't touched, so small ones are never enlarged.
    context.resize(width > height ? { width: largestSide } : { height: largestSide })
  }
  const small = await context.renderAsync()
  // The text form of the image has to be asked for with `base64: true`, since that is what gets
  // sent on. The low JPEG quality keeps it short.
  const { base64 = '' } = await small.saveAsync({ format: SaveFormat.JPEG, compress: 0.4, base64: true })
  return readPriceList(base64)
}

/**
 * The veil is drawn after the sheet and fills the whole screen, so it lies on top and she can't
 * change the photo or press 'Process' again while waiting.
 */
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
