import type { Menu } from '@/services/menu/whole-menu'
import { isReserved } from '@/utils/section-name'
import { SectionChips } from '../../menu/fields/section-chips'

type Props = {
  menu: Menu
  selectedMenuId: number | null
  /** Null stands for "General". */
  onSelectMenuId(menuId: number | null): void
}

const question = {
  title: 'Delete Section',
  message: 'Deleting this section will move its services to General. Continue?',
}

/** Chooses a section of her menu. A section she adds is chosen at once. */
export const MenuSectionInlineSelector = ({ menu, selectedMenuId, onSelectMenuId }: Props) => (
  <SectionChips
    menu={menu}
    sections={menu.sections
      .filter(({ name }) => !isReserved(name))
      .sort((one, other) => one.name.localeCompare(other.name))}
    selectedMenuId={selectedMenuId}
    onSelectMenuId={onSelectMenuId}
    onAdded={({ menu_id }) => onSelectMenuId(menu_id)}
    questionsToDelete={() => [question]}
    canCancelRename
  />
)
