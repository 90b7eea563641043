/*
 * Edits the tags of one photo from the loaded list. The outer screen deals with a list that isn't
 * there yet and with an id that isn't in it, so the form below it starts from a real photo.
 */
import { useMutation } from '@tanstack/react-query'
import { changePhoto, usePhotos } from '@/hooks/data/portfolio'
import { useUserId } from '@/hooks/data/user'
import { useForm } from '@/hooks/use-form'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import type { PortfolioImage } from '@/services/page/portfolio'
import { outcomeOf } from '@/utils/outcome'
import { fieldsToSave } from '@/utils/records'
import { whyNot } from '@/utils/refusal'
import { FormSheet } from '../../ui/forms/form-sheet'
import { SheetScreen } from '../../ui/sheets/sheet-screen'
import { UnreadSheet } from '../../ui/sheets/unread-sheet'
import { EmptyState } from '../../ui/states/empty-state'
import { fromTags, TagFields, toTags } from './tag-fields'
import { WholePhotos } from './whole-photos'

const title = 'Edit Image'

export function PortfolioEditScreen({ photoId }: { photoId: number }) {
  const { photos, error, refetch } = usePhotos()
  const leave = useLeave()
  if (!photos) return <UnreadSheet title={title} error={error} onRetry={refetch} />
  const photo = photos.find(({ id }) => id === photoId)
  if (photo) return <EditImage photo={photo} />
  return (
    <SheetScreen title={title}>
      <EmptyState icon="image" title="Image not found." action={{ label: 'Go Back', onPress: leave }} />
    </SheetScreen>
  )
}

/**
 * A component of its own, because its hooks need a photo and can't be called after the early
 * returns above.
 */
function EditImage({ photo }: { photo: PortfolioImage }) {
  const userId = useUserId()
  // The id in the draft's name keeps the edits of different photos apart.
  const form = useForm(`photo_${photo.id}`, toTags(photo))
  const { mutateAsync } = useMutation({
    async mutationFn() {
      // The stored tags take the same round trip as the edited ones. An untouched caption stored
      // as " Gel " is thus "Gel" on both sides. Without changes no request is sent and the
      // mutation still succeeds.
      const changes = fieldsToSave(photo, fromTags(form.values), fromTags(toTags(photo)))
      if (Object.keys(changes).length > 0) await changePhoto(userId, photo.id, changes)
    },
    onError: error => showAlert('Error', whyNot(error, 'Unable to update image tags.')),
  })
  return (
    <FormSheet form={form} title={title} onSave={() => form.submit(() => outcomeOf(mutateAsync()))}>
      <WholePhotos photos={[photo]} />
      <TagFields tags={form.values} onChange={form.change} />
    </FormSheet>
  )
}
