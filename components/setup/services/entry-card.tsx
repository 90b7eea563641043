import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import { showAlert } from '@/platform/alert'
import type { Menu } from '@/services/menu/whole-menu'
import { entryText } from '../../menu/list/entry-text'
import { useDeleteEntry } from '../../menu/use-delete-entry'
import { Pressable } from '../../ui/buttons/pressable'
import { ThemedText } from '../../ui/text/themed-text'
import { type Entry, EntryEditor } from './entry-editor'

type Props = { menu: Menu; entry: Entry; isEdited: boolean; onEdit(): void; onClose(): void }

/** A service or package that she can change and delete right in the list. */
export function EntryCard({ menu, entry, isEdited, onEdit, onClose }: Props) {
  const deleteEntry = useDeleteEntry()
  const { price } = entryText(entry)
  const { name, description } = entry
  const hasButtons = !menu.isStudent && !isEdited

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
      <View style={[styles.line, !hasButtons && styles.alone]}>
        <View style={styles.texts}>
          <ThemedText weight="500">{name}</ThemedText>
          <ThemedText type="small">
            {'service_id' in entry ? `${price} · ${entry.duration}m` : price}
          </ThemedText>
          {description ? (
            <ThemedText numberOfLines={isEdited ? undefined : 1} type="small">
              {description}
            </ThemedText>
          ) : null}
        </View>
        {hasButtons && (
          <>
            <Pressable label={`Edit ${name}`} haptic onPress={onEdit} style={styles.icon}>
              <Feather name="edit-2" size={18} color={Colors.icon} />
            </Pressable>
            <Pressable label={`Delete ${name}`} haptic onPress={askToDelete} style={styles.icon}>
              <Feather name="trash-2" size={18} color={Colors.error} />
            </Pressable>
          </>
        )}
      </View>
      {isEdited && <EntryEditor menu={menu} entry={entry} onClose={onClose} />}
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
  line: { flexDirection: 'row', alignItems: 'center' },
  alone: { paddingRight: spacing.m },
  texts: { flex: 1, gap: 2, paddingVertical: spacing.m },
  icon: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
})
