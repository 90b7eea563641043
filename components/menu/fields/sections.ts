import type { Menu } from '@/services/menu/whole-menu'
import { isReserved, isSameName } from '@/utils/section-name'

/** The sections that she can choose, the most used first. "General" is left out, because it means no section. */
export const rankSections = ({ sections, services }: Menu) =>
  sections
    .filter(({ name }) => !isReserved(name))
    .map(({ menu_id, name }) => ({
      menu_id,
      name,
      count: services.filter(service => service.menu_id === menu_id).length,
    }))
    .sort((one, other) => other.count - one.count || one.name.localeCompare(other.name))

export const isGeneral = ({ sections }: Menu, menuId: number | null) =>
  !menuId || sections.some(({ menu_id, name }) => menu_id === menuId && isSameName(name, 'General'))
