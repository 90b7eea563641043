/*
 * Shows a dialog at the bottom of the screen, above the keyboard, in which a section gets a new
 * name. The form holds the typed text and knows whether it is being saved. Saving first checks the
 * name against the other sections and only then submits it. Cancel goes through the form, while a
 * press on the backdrop calls onClose directly.
 */
import { StyleSheet, View } from 'react-native'
import { KeyboardStickyView } from 'react-native-keyboard-controller'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { spacing } from '@/constants/layout'
import { useSectionActions } from '@/hooks/data/sections'
import { useFirstField } from '@/hooks/use-first-field'
import { useForm } from '@/hooks/use-form'
import { showAlert } from '@/platform/alert'
import type { MenuBlock } from '@/services/menu/sections'
import type { Menu } from '@/services/menu/whole-menu'
import { sectionNameProblem } from '@/utils/section-name'
import { TextField } from '../../ui/fields/text-field'
import { Backdrop } from '../../ui/layers/backdrop'
import { Overlay } from '../../ui/layers/overlay'
import { SheetHeader } from '../../ui/sheets/sheet-header'
import { GlassContainer } from '../../ui/surfaces/glass-container'

type Props = { section: MenuBlock; sections: Menu['sections']; onClose(): void }

export function RenameSection({ section, sections, onClose }: Props) {
  const { renameSection } = useSectionActions()
  const field = useFirstField()
  const { bottom } = useSafeAreaInsets()
  const { menu_id, title } = section
  // The id is part of the form's key, so the forms of two sections aren't mixed up: section 12
  // uses "section_12".
  const form = useForm(`section_${menu_id}`, { name: title }, { close: onClose })
  // Only the checked and saved name is trimmed. The field keeps the raw text, or she couldn't type
  // the space in the middle of "Hair Care".
  const name = form.values.name.trim()

  const save = () => {
    const problem = sectionNameProblem(name, sections, menu_id)
    // Returning here leaves the dialog open with her text, and nothing is sent.
    if (problem) return showAlert('Section Name', problem)
    return form.submit(() => renameSection(menu_id, name))
  }
  return (
    <Overlay visible onClose={onClose}>
      <View style={styles.layer}>
        <Backdrop onPress={onClose} />
        <KeyboardStickyView offset={{ opened: bottom }}>
          <GlassContainer borderRadius={corner} showBorder style={styles.panel}>
            <View role="dialog" aria-label="Rename Section" style={{ paddingBottom: bottom + corner }}>
              <SheetHeader
                title="Rename Section"
                leave={{ label: 'Cancel', onPress: form.cancel }}
                action={{ label: form.isSaving ? 'Saving' : 'Save', busy: form.isSaving, onPress: save }}
              />
              <View style={[styles.content, form.isSaving && styles.resting]}>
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
            </View>
          </GlassContainer>
        </KeyboardStickyView>
      </View>
    </Overlay>
  )
}

/**
 * The panel is pushed down by this much to hide its lower corners, and the same amount is added to
 * the inner padding so that the content doesn't sink with it. With a bottom inset of 34 the
 * padding is 54. The styles read this value as soon as they are created, so it has to stay above
 * them.
 */
const corner = 20

const styles = StyleSheet.create({
  layer: { flex: 1, justifyContent: 'flex-end', backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  /** Its lower corners are out of sight, so that only the upper ones look round. */
  panel: { marginBottom: -corner },
  content: { padding: spacing.l },
  resting: { opacity: 0.5, pointerEvents: 'none' },
})
