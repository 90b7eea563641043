/*
 * Shows the sections of a menu as radio chips and swaps a chip for a NameRow while its section is
 * added or renamed. The state holds only which field is open, so there is one at most, and the
 * selection belongs to the parent. New names pass isUsable before useSectionActions saves them.
 * Deleting starts from an open field, goes through the parent's questions and ends in remove.
 */
import { type PropsWithChildren, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { useSectionActions } from '@/hooks/data/sections'
import { showAlert } from '@/platform/alert'
import type { MenuSectionRecord } from '@/services/menu/menu'
import type { Menu } from '@/services/menu/whole-menu'
import type { Outcome } from '@/utils/outcome'
import { Chip } from '../../ui/buttons/chip'
import { Field } from '../../ui/fields/field'
import { isUsable, NameRow } from './name-row'
import { isGeneral } from './sections'

type Question = { title: string; message: string }

type Props = PropsWithChildren<{
  /**
   * Names are checked against the sections in here, including those that the sections prop leaves
   * out.
   */
  menu: Menu
  /** The sections to show besides "General". */
  sections: { menu_id: number; name: string }[]
  selectedMenuId: number | null
  /** Null means "General". */
  onSelectMenuId(menuId: number | null): void
  /**
   * Passed on to addSection, which gets it along with the name and draft key.
   */
  onAdded(section: MenuSectionRecord): void
  /** Before deleting a section she has to say yes to each of these questions. */
  questionsToDelete(menuId: number): Question[]
  canCancelRename?: boolean
}>

/** Lets her choose a section, add one, and with a long press rename or delete one. */
export function SectionChips({
  menu,
  sections,
  selectedMenuId,
  onSelectMenuId,
  onAdded,
  questionsToDelete,
  canCancelRename,
  children,
}: Props) {
  const { addSection, deleteSection, renameSection } = useSectionActions()
  // Holds 'new' while adding, the menu_id of the section while renaming, and undefined when no
  // field is open.
  const [open, setOpen] = useState<'new' | number>()
  /** Closes this field only, and not one that she has opened since. */
  const close = (field: 'new' | number) => setOpen(now => (now === field ? undefined : now))

  const add = async (name: string, draftKey: string): Promise<Outcome> => {
    // An earlier try may have added it although the app got no answer.
    const made = menu.sections.find(({ draft_key }) => draft_key === draftKey)
    // On a first try made is undefined, and the name is checked as that of a new section. On a
    // repeat its menu_id goes along, so the name is checked as in a rename. The same draftKey is
    // sent both times.
    return isUsable(name, menu, made?.menu_id) ? addSection(name, draftKey, onAdded) : 'failed'
  }

  const rename = async (name: string, menuId: number): Promise<Outcome> => {
    // The alert from isUsable has already said why, so this needs no message of its own.
    if (!isUsable(name, menu, menuId)) return 'failed'
    const outcome = await renameSection(menuId, name, 'An error occurred while renaming the section.')
    // The renamed section may drop out of the list, and then its field can't close itself.
    if (outcome === 'saved') close(menuId)
    return outcome
  }

  // Waits for the deletion to be saved before it touches anything, so after a failure the field
  // stays open and the selection stands. Deleting a section that isn't selected leaves the
  // selection alone.
  const remove = async (menuId: number) => {
    if ((await deleteSection(menuId)) !== 'saved') return
    close(menuId)
    if (menuId === selectedMenuId) onSelectMenuId(null)
  }

  // Puts the questions one after another by calling itself with the rest. With two questions, the
  // first "Delete" brings up the second alert and only the second "Delete" removes the section,
  // while "Cancel" ends the chain at either. An empty list deletes at once, without asking.
  const askToDelete = (menuId: number, [question, ...others]: Question[]) => {
    if (!question) return void remove(menuId)
    showAlert(question.title, question.message, [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Delete', style: 'destructive', onPress: () => askToDelete(menuId, others) },
    ])
  }

  // Each rename field has a draft named after its menu_id and the new one uses section_new, so
  // their texts don't mix. Only the new field passes isSaved, which looks for a section that
  // carries the draft's key.
  return (
    <Field label="Menu Section">
      <View role="radiogroup" style={styles.chips}>
        <Chip
          role="radio"
          isSolid
          label="General"
          checked={isGeneral(menu, selectedMenuId)}
          onPress={() => onSelectMenuId(null)}
        />
        {sections.map(({ menu_id, name }) =>
          open === menu_id ? (
            <NameRow
              key={menu_id}
              draft={`section_name_${menu_id}`}
              initial={name}
              onSave={changed => rename(changed, menu_id)}
              onClose={() => close(menu_id)}
              onDelete={() => askToDelete(menu_id, questionsToDelete(menu_id))}
              canCancel={canCancelRename}
            />
          ) : (
            <Chip
              key={menu_id}
              role="radio"
              isSolid
              label={name}
              checked={menu_id === selectedMenuId}
              onPress={() => onSelectMenuId(menu_id)}
              onLongPress={() => setOpen(menu_id)}
            />
          ),
        )}
        {children}
        {open === 'new' ? (
          <NameRow
            draft="section_new"
            initial=""
            isSaved={key => menu.sections.some(({ draft_key }) => draft_key === key)}
            onSave={add}
            onClose={() => close('new')}
          />
        ) : (
          <Chip icon="plus" label="Add" onPress={() => setOpen('new')} />
        )}
      </View>
    </Field>
  )
}

const styles = StyleSheet.create({ chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s } })
