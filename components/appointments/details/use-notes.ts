/*
 * Holds the notes as a form draft, kept under the appointment's id, and sends them with
 * `changeNotes`. Typing goes through `change`; `save` sends the new text together with the form's
 * `before` value.
 */
import { useMutation } from '@tanstack/react-query'
import { useIsFocused } from 'expo-router'
import { useEffect, useEffectEvent } from 'react'
import { Keyboard } from 'react-native'
import { changeNotes } from '@/hooks/data/booking'
import { useUserId } from '@/hooks/data/user'
import { useForm } from '@/hooks/use-form'
import { showAlert } from '@/platform/alert'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import { outcomeOf } from '@/utils/outcome'
import { whyNot } from '@/utils/refusal'

/** Her notes on an appointment. They are saved when she leaves the field or the screen. */
export function useNotes({ id, notes }: Pick<AppointmentRecord, 'id' | 'notes'>) {
  const userId = useUserId()
  const held = notes ?? ''
  // For example, `before` is empty, she typed "Allergic" and the record now says "Allergic to
  // latex": that counts as stored.
  const form = useForm(
    `appointment_notes_${id}`,
    { notes: held },
    {
      onSaved() {},
      // The saved notes may be longer, if somebody has added to them since.
      isStored: ({ notes: typed }, before) =>
        Boolean(typed) && before.notes !== held && held.startsWith(String(typed)),
    },
  )
  const { mutateAsync } = useMutation({
    mutationFn: ({ text, before }: { text: string; before: string }) => changeNotes(userId, id, text, before),
    onError: error => showAlert('Error', whyNot(error, 'Failed to save notes. Please try again.')),
  })
  const isDirty = 'notes' in form.changes
  const save = async () => {
    // Leaving the field and then the screen can both end up here, so without a change nothing is
    // sent.
    if (!isDirty) return
    Keyboard.dismiss()
    const change = { text: form.values.notes, before: form.before.notes }
    await form.submit(() => outcomeOf(mutateAsync(change)))
  }

  const isFocused = useIsFocused()
  // An effect event sees the latest render, so the cleanup below saves the current text although
  // the effect depends on focus alone. The cleanup runs when the screen loses focus or unmounts.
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
