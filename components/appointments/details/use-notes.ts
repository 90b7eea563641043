import { useMutation } from '@tanstack/react-query'
import { useIsFocused } from 'expo-router'
import { useEffect, useEffectEvent } from 'react'
import { Keyboard } from 'react-native'
import { showSavedNotes } from '@/hooks/data/appointments'
import { useUserId } from '@/hooks/data/user'
import { useForm } from '@/hooks/use-form'
import { showAlert } from '@/platform/alert'
import { type AppointmentRecord, saveNotes } from '@/services/appointments/appointments'
import { outcomeOf } from '@/utils/outcome'

/** Her notes for an appointment, saved whenever she leaves the field or the sheet. */
export function useNotes({ id, notes }: Pick<AppointmentRecord, 'id' | 'notes'>) {
  const userId = useUserId()
  const held = notes ?? ''
  const form = useForm(
    `appointment_notes_${id}`,
    { notes: held },
    {
      onSaved() {},
      // Somebody may have written on since.
      isStored: ({ notes: typed }, before) =>
        Boolean(typed) && before.notes !== held && held.startsWith(String(typed)),
    },
  )
  const { mutateAsync } = useMutation({
    mutationFn: ({ text, before }: { text: string; before: string }) => saveNotes(id, text, before),
    onSuccess: saved => showSavedNotes(userId, id, saved),
    onError: () => showAlert('Error', 'Failed to save notes. Please try again.'),
  })
  const isDirty = 'notes' in form.changes
  const save = async () => {
    if (!isDirty) return
    Keyboard.dismiss()
    const change = { text: form.values.notes, before: form.before.notes }
    await form.submit(() => outcomeOf(mutateAsync(change)))
  }

  const isFocused = useIsFocused()
  const saveOnLeaving = useEffectEvent(save)
  useEffect(() => {
    if (isFocused) return () => void saveOnLeaving()
  }, [isFocused])

  return {
    text: form.values.notes,
    change: (notes: string) => form.change({ notes }),
    save,
    isDirty,
    isSaving: form.isSaving,
  }
}
