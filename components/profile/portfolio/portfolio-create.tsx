import { useMutation } from '@tanstack/react-query'
import { randomUUID } from 'expo-crypto'
import { useEffect, useRef } from 'react'
import { addPhotos, dropUploads, portfolioQuery } from '@/hooks/data/portfolio'
import { queryClient } from '@/hooks/data/query-client'
import { useUserId } from '@/hooks/data/user'
import { useForm } from '@/hooks/use-form'
import { showAlert } from '@/platform/alert'
import { hasFailed } from '@/utils/failure'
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
  /** They may be on her page: the answer was lost. */
  mayBeSaved: false,
}

/** Adds photos to her page, all with the same tags. */
export function PortfolioCreateScreen() {
  const userId = useUserId()
  const form = useForm('photo_new', blank, {
    isSaved: key =>
      queryClient.getQueryData(portfolioQuery(userId).queryKey)?.some(({ draft_key }) => draft_key === key) ??
      false,
  })
  const { photos, mayBeSaved } = form.values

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
    if (!form.isSaving && !mayBeSaved) void dropUploads(userId, photos)
    form.cancel()
  }

  const { mutateAsync } = useMutation({
    mutationFn: (draftKey: string) =>
      addPhotos(
        userId,
        // By the first one, the form notices that they were saved.
        photos.map((photo, place) => (place === 0 ? { ...photo, draft_key: draftKey } : photo)),
        fromTags(form.values),
      ),
    onError: error => showAlert('Error', whyNot(error, 'Unable to save image.')),
  })
  const save = async () => {
    let isUnclear = false
    await form.submit(draftKey => {
      const saving = mutateAsync(draftKey)
      saving.catch(error => {
        isUnclear = hasFailed(error, 'unanswered')
      })
      return outcomeOf(saving)
    })
    if (isUnclear) form.change({ mayBeSaved: true })
  }

  return (
    <FormSheet
      form={{ isSaving: form.isSaving, cancel }}
      title="Add Image"
      disabled={photos.length === 0}
      onSave={save}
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
