/*
 * Edits a section's name in a single input that carries its own buttons. The text lives in
 * useForm, whose submit supplies the draft key, while the saving itself is left to the parent's
 * onSave. The row turns down only a blank name. Other rules are in isUsable, which the parent has
 * to call before it saves.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing, touchSize } from '@/constants/layout'
import { useForm } from '@/hooks/use-form'
import { showAlert } from '@/platform/alert'
import type { Menu } from '@/services/menu/whole-menu'
import type { Outcome } from '@/utils/outcome'
import { sectionNameProblem } from '@/utils/section-name'
import { Pressable } from '../../ui/buttons/pressable'
import { Input } from '../../ui/fields/input'

/** Whether a section can get this name. If it can't, an alert says why. */
export function isUsable(name: string, { sections }: Menu, menuId?: number): boolean {
  // A problem puts up an alert, so this belongs in the handling of a save and not in rendering or
  // in each keystroke. The menuId says which section is being named, if it exists already.
  const problem = sectionNameProblem(name, sections, menuId)
  if (problem) showAlert('Section Name', problem)
  return !problem
}

type NameRowProps = {
  /**
   * Names the draft for useForm. SectionChips gives each section its own, such as section_name_7.
   */
  draft: string
  initial: string
  /**
   * Says whether the draft with this key has already become a section. Renaming has no use for it
   * and leaves it out.
   */
  isSaved?(draftKey: string): boolean
  /**
   * The draftKey lets adding recognise a section made by an earlier try. Renaming ignores it.
   */
  onSave(name: string, draftKey: string): Promise<Outcome>
  onClose(): void
  /** Left out for a new section. Its row can be closed, and keeps the text for the next time. */
  onDelete?(): void
  /**
   * Adds a button that undoes the renaming through the form's cancel. A row with onDelete has no
   * "Close" button, so without this it offers only saving and deleting.
   */
  canCancel?: boolean
}

/** The text field for a section's name, on a line of its own among the chips. */
export function NameRow({ draft, initial, isSaved, onSave, onClose, onDelete, canCancel }: NameRowProps) {
  // The "Close" button calls onClose directly and so bypasses the form, while cancel goes through
  // it.
  const { values, isSaving, change, submit, cancel } = useForm(
    draft,
    { name: initial },
    { close: onClose, isSaved },
  )
  const { name } = values
  // Used by both the keyboard's done key and the check button. A blank name does nothing and shows
  // no alert, and any other goes to onSave as typed, outer spaces included.
  const save = () => (name.trim() ? submit(draftKey => onSave(name, draftKey)) : undefined)
  return (
    <View style={styles.nameRow}>
      <Input
        autoFocus
        label="Section name"
        placeholder="Section name"
        value={name}
        onChangeText={changed => change({ name: changed })}
        enterKeyHint="done"
        onSubmitEditing={save}
        right={
          <>
            <Pressable label="Save section" busy={isSaving} onPress={save} style={styles.icon}>
              <Feather name={isSaving ? 'loader' : 'check'} size={20} color={Colors.primaryDark} />
            </Pressable>
            {onDelete ? (
              <Pressable label="Delete section" onPress={onDelete} style={styles.icon}>
                <Feather name="trash-2" size={20} color={Colors.textSecondary} />
              </Pressable>
            ) : (
              <Pressable label="Close" onPress={onClose} style={styles.icon}>
                <Feather name="x" size={20} color={Colors.textSecondary} />
              </Pressable>
            )}
            {canCancel && (
              <Pressable label="Cancel renaming" onPress={cancel} style={styles.icon}>
                <Feather name="x" size={20} color={Colors.textSecondary} />
              </Pressable>
            )}
          </>
        }
      />
    </View>
  )
}

const styles = StyleSheet.create({
  nameRow: { width: '100%' },
  icon: {
    width: touchSize,
    height: touchSize,
    marginRight: -spacing.s,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
