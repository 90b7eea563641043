/*
 * Offers a few section chips in a form, with a last chip that opens the full picker. Both ways of
 * choosing report through the same `onSelectMenuId`, and the selected id stays with the parent.
 * The ranking decides which chips appear and what the toast says after a section is added.
 */
import { showToast } from '@/actions/toast'
import { useChoice } from '@/hooks/use-choice'
import type { Menu } from '@/services/menu/whole-menu'
import { Chip } from '../../ui/buttons/chip'
import { SectionChips } from './section-chips'
import { rankSections } from './sections'

type Props = {
  menu: Menu
  selectedMenuId: number | null
  /** Null stands for "General". */
  onSelectMenuId(menuId: number | null): void
}

const question = {
  title: 'Delete Section',
  message: 'Are you sure you want to delete this section?',
}

/**
 * Takes the second place in the pair from `questionsToDelete` when at least one service has the
 * section's id. Otherwise `question` fills both places.
 */
const questionInUse = {
  title: 'Section In Use',
  message: 'This section contains services. Deleting it will move these services to General. Continue?',
}

const shownCount = 2

/** Offers the sections that she uses most. The picker lists all of them. */
export function MenuSectionSelector({ menu, selectedMenuId, onSelectMenuId }: Props) {
  const openPicker = useChoice('./menu-section-picker', selectedMenuId, onSelectMenuId)
  const ranked = rankSections(menu)
  const first = ranked.slice(0, shownCount)
  // Stays undefined for null or an id outside the ranking. A chosen section beyond the first two
  // is put in front of them, so three chips can appear. The `includes` test compares objects,
  // which works because both come from the same `ranked` array.
  const chosen = ranked.find(({ menu_id }) => menu_id === selectedMenuId)
  return (
    <SectionChips
      menu={menu}
      sections={chosen && !first.includes(chosen) ? [chosen, ...first] : first}
      selectedMenuId={selectedMenuId}
      onSelectMenuId={onSelectMenuId}
      onAdded={added => {
        // The `menu` of this render may not hold the new section yet, so it is ranked as if it
        // did. With no services it sorts behind every used section, and by name among the unused
        // ones.
        const all = rankSections({ ...menu, sections: [...menu.sections, added] })
        const isInSight = all.slice(0, shownCount).some(({ menu_id }) => menu_id === added.menu_id)
        showToast(isInSight ? 'Section added.' : 'Section added. Choose it under "Select more".')
      }}
      questionsToDelete={menuId => [
        question,
        menu.services.some(({ menu_id }) => menu_id === menuId) ? questionInUse : question,
      ]}
    >
      <Chip icon="list" label="Select more" onPress={openPicker} />
    </SectionChips>
  )
}
