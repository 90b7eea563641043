/*
 * Collects photos and one set of tags in a draft and adds them in a single save. Picking photos
 * puts an upload into the draft. When its addresses arrive they replace it as stored photos, each
 * with a fresh draft key, and a preview takes the picker's place. Saving stays disabled until
 * then.
 */
import { useMutation } from '@tanstack/react-query'
import { randomUUID } from 'expo-crypto'
import { useEffect, useEffectEvent } from 'react'
import { addPhotos, dropUploads, portfolioQuery } from '@/hooks/data/portfolio'
import { queryClient } from '@/hooks/data/query-client'
import { useUserId } from '@/hooks/data/user'
import { useForm } from '@/hooks/use-form'
import { showAlert } from '@/platform/alert'
import { outcomeOf } from '@/utils/outcome'
import { whyNot } from '@/utils/refusal'
import { FormSheet } from '../../ui/forms/form-sheet'
import { PortfolioImagePicker, type Upload } from './portfolio-image-picker'
import { fromTags, TagFields, toTags } from './tag-fields'
import { WholePhotos } from './whole-photos'

const blank = {
  ...toTags(),
  upload: null as Upload | null,
  /** Stored already, but not on her page yet. */
  photos: [] as { image_url: string; draft_key: string }[],
}

/** Adds photos to her page, all with the same tags. */
export function PortfolioCreateScreen() {
  const userId = useUserId()
  const form = useForm('photo_new', blank, {
    // Each photo is saved with a key of its own, so none can be on her page twice.
    isSaved: (_, { photos = [] }) =>
      queryClient
        .getQueryData(portfolioQuery(userId).queryKey)
        ?.some(({ draft_key }) => photos.some(photo => photo.draft_key === draft_key)) ?? false,
  })
  const { photos, upload } = form.values

  // An empty list, which a failed upload gives, also clears `upload`, so the picker is ready for
  // another try.
  const showUploaded = useEffectEvent((addresses: string[]) =>
    form.change({
      upload: null,
      photos: addresses.map(image_url => ({ image_url, draft_key: randomUUID() })),
    }),
  )
  // The upload lives in the draft, so a screen that opens again waits for the same promise.
  useEffect(() => {
    let isClosed = false
    void upload?.addresses.then(addresses => {
      if (addresses && !isClosed) showUploaded(addresses)
    })
    // A closed screen must not write to the draft. The next one to open picks the addresses up
    // instead.
    return () => {
      isClosed = true
    }
  }, [upload])

  // Gives up a running upload first, then drops photos already stored. They stay if a save is
  // running or may have succeeded, because her page could already refer to them.
  const cancel = () => {
    upload?.giveUp()
    if (!form.isSaving && !form.mayBeSaved) void dropUploads(userId, photos)
    form.cancel()
  }

  const { mutateAsync } = useMutation({
    mutationFn: () => addPhotos(userId, photos, fromTags(form.values)),
    onError: error => showAlert('Error', whyNot(error, 'Unable to save image.')),
  })

  return (
    <FormSheet
      form={{ isSaving: form.isSaving, cancel }}
      title="Add Image"
      disabled={photos.length === 0}
      onSave={() => form.submit(() => outcomeOf(mutateAsync()))}
    >
      {photos.length > 0 ? (
        <WholePhotos photos={photos} />
      ) : (
        <PortfolioImagePicker isUploading={upload !== null} onUpload={upload => form.change({ upload })} />
      )}
      <TagFields tags={form.values} onChange={form.change} />
    </FormSheet>
  )
}
