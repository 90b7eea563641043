import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { showAlert } from '@/platform/alert'
import type { Menu } from '@/services/menu/whole-menu'
import type { Outcome } from '@/utils/outcome'
import { isReserved } from '@/utils/section-name'
import { useSectionActions } from '../../services/changes/use-section-actions'
import { isUsable, NameRow } from '../../services/fields/name-row'
import { isGeneral } from '../../services/fields/sections'
import { Chip } from '../../ui/chip'
import { Field } from '../../ui/field'

type Props = {
  menu: Menu
  selectedMenuId: number | null
  /** Null is "General". */
  onSelectMenuId(menuId: number | null): void
}

/** All sections of her menu. A long press changes one, and a new one is chosen at once. */
export function MenuSectionInlineSelector({ menu, selectedMenuId, onSelectMenuId }: Props) {
  const { addSection, deleteSection, renameSection } = useSectionActions()
  const [open, setOpen] = useState<'new' | number>()
  const close = () => setOpen(undefined)
  const shown = menu.sections
    .filter(({ name }) => !isReserved(name))
    .sort((one, other) => one.name.localeCompare(other.name))

  const add = async (name: string, draftKey: string): Promise<Outcome> => {
    const made = menu.sections.find(({ draft_key }) => draft_key === draftKey)
    if (!isUsable(name, menu, made?.menu_id)) return 'failed'
    return addSection(name, draftKey, onSelectMenuId)
  }

  const rename = async (name: string, menuId: number): Promise<Outcome> =>
    isUsable(name, menu, menuId)
      ? renameSection(menuId, name, 'An error occurred while renaming the section.')
      : 'failed'

  const remove = async (menuId: number) => {
    if ((await deleteSection(menuId)) === 'failed') return
    close()
    if (menuId === selectedMenuId) onSelectMenuId(null)
  }

  const askToDelete = (menuId: number) =>
    showAlert('Delete Section', 'Deleting this section will move its services to General. Continue?', [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Delete', style: 'destructive', onPress: () => void remove(menuId) },
    ])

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
              onClose={close}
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
        {open === 'new' ? (
          <NameRow
            draft="section_new"
            initial=""
            isSaved={key => menu.sections.some(({ draft_key }) => draft_key === key)}
            onSave={add}
            onClose={close}
          />
        ) : (
          <Chip icon="plus" label="Add" onPress={() => setOpen('new')} />
        )}
      </View>
    </Field>
  )
}

const styles = StyleSheet.create({ chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s } })
