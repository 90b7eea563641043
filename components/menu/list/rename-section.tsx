import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { useSectionActions } from '@/hooks/data/sections'
import { useFirstField } from '@/hooks/use-first-field'
import { useForm } from '@/hooks/use-form'
import { showAlert } from '@/platform/alert'
import type { MenuBlock } from '@/services/menu/sections'
import type { Menu } from '@/services/menu/whole-menu'
import { sectionNameProblem } from '@/utils/section-name'
import { TextField } from '../../ui/fields/text-field'
import { CustomModal } from '../../ui/layers/custom-modal'

type Props = { section: MenuBlock; sections: Menu['sections']; onClose(): void }

export function RenameSection({ section, sections, onClose }: Props) {
  const { renameSection } = useSectionActions()
  const field = useFirstField()
  const { menu_id, title } = section
  const form = useForm(`section_${menu_id}`, { name: title }, { close: onClose })
  const name = form.values.name.trim()

  const save = () => {
    if (name === title) return form.cancel()
    const problem = sectionNameProblem(name, sections, menu_id)
    if (problem) return showAlert('Section Name', problem)
    return form.submit(() => renameSection(menu_id, name))
  }
  return (
    <CustomModal
      visible
      title="Rename Section"
      height="60%"
      saveLabel="Save"
      loading={form.isSaving}
      onSave={save}
      onClose={onClose}
      onCancel={form.cancel}
    >
      <View style={styles.content}>
        <TextField
          ref={field}
          label="Section name"
          placeholder="Section name"
          value={form.values.name}
          onChangeText={name => form.change({ name })}
          enterKeyHint="done"
          onSubmitEditing={save}
        />
      </View>
    </CustomModal>
  )
}

const styles = StyleSheet.create({ content: { padding: spacing.l } })
