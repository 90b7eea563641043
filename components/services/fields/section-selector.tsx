/*
 * Lets her put a service under a section of the menu, shown as a row of radio chips with General
 * first. The parent holds the selected id, while this component only remembers which name field is
 * open. A long press on a section swaps its chip for a field where it can be renamed or deleted,
 * and "Add" opens one for a new section. The changes go through useSectionActions, and their
 * outcome decides whether a field closes.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { showToast } from '@/actions/toast'
import { spacing } from '@/constants/layout'
import { openPicker } from '@/hooks/use-hand-off'
import { showAlert } from '@/platform/alert'
import type { Menu } from '@/services/menu/whole-menu'
import type { Outcome } from '@/utils/outcome'
import { Chip } from '../../ui/chip'
import { Field } from '../../ui/field'
import { useSectionActions } from '../changes/use-section-actions'
import { isUsable, NameRow } from './name-row'
import { isGeneral, rankSections } from './sections'

type Props = {
  menu: Menu
  selectedMenuId: number | null
  /** Null is "General". */
  onSelectMenuId(menuId: number | null): void
  /** Under which the phone keeps the selection for the picker. */
  selectionKey: string
}

/** The sections that she uses most, and the way to all others. A long press changes one. */
export function MenuSectionSelector({ menu, selectedMenuId, onSelectMenuId, selectionKey }: Props) {
  const { addSection, deleteSection, renameSection } = useSectionActions()
  // One value for the whole row, so at most one name field is open: 'new' for the one that adds, a
  // menu_id for a section being renamed, undefined for none.
  const [open, setOpen] = useState<'new' | number>()

  const ranked = rankSections(menu)
  const first = ranked.slice(0, 2)
  const chosen = ranked.find(({ menu_id }) => menu_id === selectedMenuId)
  // A selection outside the first two goes in front of them, so that it can be seen. With ranked
  // ids 4, 7, 9, selecting 9 shows 9, 4, 7, while selecting 7 shows just 4, 7. Null finds no
  // section and leaves the first two. Comparing with includes works because both come from the
  // same ranked array.
  const shown = chosen && !first.includes(chosen) ? [chosen, ...first] : first

  /** Another field that she has opened meanwhile stays. */
  const close = (field: 'new' | number) => setOpen(now => (now === field ? undefined : now))

  const add = async (name: string, draftKey: string): Promise<Outcome> => {
    // It may exist already, from a try whose answer was lost.
    const made = menu.sections.find(({ draft_key }) => draft_key === draftKey)
    // A section found by its draft key is passed along by id, as rename does with its own, so that
    // a second try isn't measured against what the first one made.
    if (!isUsable(name, menu, made?.menu_id)) return 'failed'
    const outcome = await addSection(name, draftKey)
    if (outcome === 'saved') showToast('Section added. Choose it under "Select more".')
    return outcome
  }

  const rename = async (name: string, menuId: number): Promise<Outcome> => {
    if (!isUsable(name, menu, menuId)) return 'failed'
    const outcome = await renameSection(menuId, name, 'An error occurred while renaming the section.')
    // By its new name it may no longer be among those that are shown.
    if (outcome === 'saved') close(menuId)
    return outcome
  }

  const remove = async (menuId: number) => {
    // Any other outcome leaves the field open, so she can try again from there.
    if ((await deleteSection(menuId)) === 'saved') close(menuId)
  }

  // Delete has to be pressed in two alerts before anything is removed. The second depends on the
  // services: if none has this menu_id, which includes a menu without services, the plain question
  // comes again; otherwise she is told that they move to General.
  const askToDelete = (menuId: number) => {
    const ask = (title: string, message: string, onPress: () => void) =>
      showAlert(title, message, [
        { text: 'Cancel', style: 'cancel' },
        { text: 'Delete', style: 'destructive', onPress },
      ])
    const askPlainly = (onPress: () => void) =>
      ask('Delete Section', 'Are you sure you want to delete this section?', onPress)
    const confirm = () => void remove(menuId)

    askPlainly(() => {
      if (menu.services.every(service => service.menu_id !== menuId)) return askPlainly(confirm)
      ask(
        'Section In Use',
        'This section contains services. Deleting it will move these services to General. Continue?',
        confirm,
      )
    })
  }

  return (
    <Field label="Menu Section">
      <View role="radiogroup" style={styles.chips}>
        <Chip
          role="radio"
          label="General"
          checked={isGeneral(menu, selectedMenuId)}
          onPress={() => onSelectMenuId(null)}
        />
        {shown.map(({ menu_id, name }) =>
          open === menu_id ? (
            <NameRow
              key={menu_id}
              draft={`section_name_${menu_id}`}
              initial={name}
              onSave={changed => rename(changed, menu_id)}
              onClose={() => close(menu_id)}
              onDelete={() => askToDelete(menu_id)}
            />
          ) : (
            <Chip
              key={menu_id}
              role="radio"
              label={name}
              checked={menu_id === selectedMenuId}
              onPress={() => onSelectMenuId(menu_id)}
              onLongPress={() => setOpen(menu_id)}
            />
          ),
        )}
        <Chip
          icon="list"
          label="Select more"
          onPress={() => openPicker('./menu-section-picker', selectionKey, selectedMenuId)}
        />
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

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s },
})
