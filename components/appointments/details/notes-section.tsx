/*
 * Shows an appointment's notes, either as selectable text or in a field with a Save button. The
 * text being typed lives in the parent, which gets each change and passes the new text back in.
 */
import { spacing } from '@/constants/layout'
import { Pressable } from '../../ui/buttons/pressable'
import { Input } from '../../ui/fields/input'
import { TitledCard } from '../../ui/surfaces/titled-card'
import { ThemedText } from '../../ui/text/themed-text'

/**
 * These come as one object, so a parent can't make the notes editable without also saying how to
 * save them.
 */
type Editing = {
  onChangeText(text: string): void
  onSave(): unknown
  isSaving: boolean
  /** True when there is something to save. */
  showSaveButton: boolean
}

type Props = { notesText: string | null; editing?: Editing }

/** The notes on an appointment. Without `editing` they are read-only. */
export function NotesSection({ notesText, editing }: Props) {
  // Spaces alone count as no notes in the read-only view, but the field shows them as typed.
  const notes = notesText ?? ''
  if (!editing) {
    return (
      <TitledCard title="Notes">
        <ThemedText selectable type="body" color={notes.trim() ? undefined : 'textTertiary'}>
          {notes.trim() || 'No notes'}
        </ThemedText>
      </TitledCard>
    )
  }
  const { onChangeText, onSave, isSaving, showSaveButton } = editing
  // Leaving the field saves too, whether or not the button is showing, so `onSave` must cope with
  // unchanged text. The field is locked during a save.
  return (
    <TitledCard
      title="Notes"
      corner={
        showSaveButton && (
          <Pressable label="Save notes" busy={isSaving} hitSlop={spacing.m} onPress={onSave}>
            <ThemedText type="body" color="buttonAccent" weight="600">
              {isSaving ? 'Saving...' : 'Save'}
            </ThemedText>
          </Pressable>
        )
      }
    >
      <Input
        label="Notes"
        placeholder="Add a note..."
        multiline
        value={notes}
        onChangeText={onChangeText}
        onBlur={onSave}
        editable={!isSaving}
      />
    </TitledCard>
  )
}
