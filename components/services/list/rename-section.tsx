/*
 * Renames a section in a modal that is open for as long as it is mounted. The Save button and the
 * keyboard's done key run the same steps: compare, check, send, and close once it is saved.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSectionActions } from '@/components/services/changes/use-section-actions'
import { spacing } from '@/constants/layout'
import { useFirstField } from '@/hooks/use-first-field'
import { showAlert } from '@/platform/alert'
import type { MenuBlock } from '@/services/menu/sections'
import type { Menu } from '@/services/menu/whole-menu'
import { sectionNameProblem } from '@/utils/section-name'
import { CustomModal } from '../../ui/custom-modal'
import { TextField } from '../../ui/text-field'

type Props = { section: MenuBlock; sections: Menu['sections']; onClose(): void }

export function RenameSection({ section, sections, onClose }: Props) {
  const { renameSection } = useSectionActions()
  const field = useFirstField()
  const [name, setName] = useState(section.title)
  const [isSaving, setSaving] = useState(false)

  const save = async () => {
    // An unchanged name closes the modal without a request. Spaces around it don't count as a
    // change.
    if (name.trim() === section.title) return onClose()
    // The section's own id goes along so that the check can tell it from the others in the list.
    const problem = sectionNameProblem(name, sections, section.menu_id)
    if (problem) return showAlert('Section Name', problem)
    setSaving(true)
    const outcome = await renameSection(section.menu_id, name.trim())
    setSaving(false)
    // After a failure the modal stays open and keeps the name she typed.
    if (outcome === 'saved') onClose()
  }
  return (
    <CustomModal
      visible
      title="Rename Section"
      height="60%"
      saveLabel="Save"
      loading={isSaving}
      onSave={save}
      onClose={onClose}
    >
      <View style={styles.content}>
        <TextField
          ref={field}
          label="Section name"
          placeholder="Section name"
          value={name}
          onChangeText={setName}
          enterKeyHint="done"
          onSubmitEditing={save}
        />
      </View>
    </CustomModal>
  )
}

const styles = StyleSheet.create({ content: { padding: spacing.l } })
