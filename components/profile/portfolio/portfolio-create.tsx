import { useMutation } from '@tanstack/react-query'
import { randomUUID } from 'expo-crypto'
import { useEffect, useRef } from 'react'
import { addPhotos, dropUploads, portfolioQuery } from '@/hooks/data/portfolio'
import { queryClient } from '@/hooks/data/query-client'
import { useUserId } from '@/hooks/data/user'
import { useForm } from '@/hooks/use-form'
import { showAlert } from '@/platform/alert'
import { outcomeOf } from '@/utils/outcome'
import { whyNot } from '@/utils/refusal'
import { FormSheet } from '../../ui/forms/form-sheet'
import { PortfolioImagePicker } from './portfolio-image-picker'
import { fromTags, TagFields, toTags } from './tag-fields'
import { WholePhotos } from './whole-photos'

const blank = {
  ...toTags(),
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
  const { photos } = form.values

  const isClosed = useRef(false)
  useEffect(() => {
    isClosed.current = false
    return () => {
      isClosed.current = true
    }
  }, [])
  const cancel = () => {
    // The sheet takes a moment to close, and an upload that ends meanwhile would come back as a draft.
    isClosed.current = true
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
        <PortfolioImagePicker
          isGivenUp={() => isClosed.current}
          onImagesUpload={addresses =>
            form.change({ photos: addresses.map(image_url => ({ image_url, draft_key: randomUUID() })) })
          }
        />
      )}
      <TagFields tags={form.values} onChange={form.change} />
    </FormSheet>
  )
}
