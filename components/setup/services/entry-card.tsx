/*
 * Shows one service or package of the list, either as a plain head with buttons or as an editor in
 * the same frame. Which of the two is up to the parent, which is told of the wish to edit and of
 * the end of editing. Deleting stays in the card: it asks first and then hands the entry to the
 * shared delete hook.
 */
import type { Ref } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { showAlert } from '@/platform/alert'
import type { Menu } from '@/services/menu/whole-menu'
import { useDeleteEntry } from '../../menu/use-delete-entry'
import { type EditorHandle, EntryEditor } from './entry-editor'
import { type Entry, EntryHead, HeadButton } from './entry-head'

type Props = {
  menu: Menu
  entry: Entry
  isEdited: boolean
  /**
   * Filled only while the editor is shown; otherwise there is nothing to save through it.
   */
  editor: Ref<EditorHandle>
  onEdit(): unknown
  onClose(): void
}

/** A service or package that she can change and delete right in the list. */
export function EntryCard({ menu, entry, isEdited, editor, onEdit, onClose }: Props) {
  const deleteEntry = useDeleteEntry()
  const { name } = entry

  // Only the Delete button in the alert starts the deletion. The id field tells the two kinds
  // apart, since a package has no service_id.
  const askToDelete = () =>
    showAlert(
      'Delete Confirmation',
      `Are you sure you want to delete this ${'service_id' in entry ? 'service' : 'package'}?`,
      [
        { text: 'Cancel', style: 'cancel' },
        { text: 'Delete', style: 'destructive', onPress: () => void deleteEntry(entry) },
      ],
    )

  return (
    <View style={styles.card}>
      {isEdited ? (
        <EntryEditor ref={editor} menu={menu} entry={entry} onClose={onClose} />
      ) : (
        <EntryHead entry={entry}>
          {!menu.isStudent && (
            <>
              <HeadButton label={`Edit ${name}`} icon="edit-2" color={Colors.icon} onPress={onEdit} />
              <HeadButton
                label={`Delete ${name}`}
                icon="trash-2"
                color={Colors.error}
                onPress={askToDelete}
              />
            </>
          )}
        </EntryHead>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  card: {
    marginBottom: spacing.s,
    paddingLeft: spacing.m,
    borderWidth: 1,
    borderColor: Colors.borderLight,
    borderRadius: radius.m,
  },
})
