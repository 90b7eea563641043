import type { MenuBlock } from '@/services/menu/sections'
import type { Menu, MenuEntry } from '@/services/menu/whole-menu'

export type Block = MenuBlock & { entries: MenuEntry[] }

/** These sections belong to packages and plans. Services are only in them by mistake. */
const reserved = ['Packages', 'Memberships']

/** The blocks of the menu, in the order that she has chosen. Empty sections keep their places. */
export function menuBlocks(menu: Menu): Block[] {
  const { packages, memberships, addOns, isStudent, blockOrder } = menu
  const blocks: Block[] = [
    ...serviceBlocks(menu),
    { menu_id: -1, title: 'Packages', type: 'packages', entries: packages },
    { menu_id: -3, title: 'Memberships', type: 'memberships', entries: memberships },
    { menu_id: -2, title: 'Add-ons', type: 'addOns', entries: isStudent ? [] : addOns },
  ]
  const place = ({ menu_id }: Block) =>
    blockOrder.includes(menu_id) ? blockOrder.indexOf(menu_id) : blockOrder.length
  return blocks
    .filter(({ type, entries }) => type === 'services' || entries.length > 0)
    .sort((one, other) => place(one) - place(other))
}

const missing = { menu_id: 0, name: 'General', order_number: null }

function serviceBlocks({ sections, services }: Menu): Block[] {
  const general = sections.find(({ name }) => name === 'General') ?? missing
  const ids = sections.map(({ menu_id }) => menu_id)
  const sectionOf = (menuId: number | null) =>
    menuId !== null && ids.includes(menuId) ? menuId : general.menu_id
  return [...new Set([...sections, general])]
    .sort((one, other) => (one.order_number ?? 0) - (other.order_number ?? 0))
    .map(({ menu_id, name }) => ({
      menu_id,
      title: name,
      type: 'services' as const,
      entries: services.filter(service => sectionOf(service.menu_id) === menu_id),
    }))
    .filter(
      ({ menu_id, title, entries }) => entries.length > 0 || (menu_id !== 0 && !reserved.includes(title)),
    )
}

type Described = { name: string; description?: string | null }

/** Whether an entry matches a search. */
function matcher(query: string) {
  const wanted = query.trim().toLowerCase()
  return ({ name, description }: Described) =>
    [name, description ?? ''].some(text => text.toLowerCase().includes(wanted))
}

/** Keeps what matches her search. Add-ons always stay, since there are only a few. */
export function searchMenu(menu: Menu, query: string): Menu {
  const fits = matcher(query)
  return {
    ...menu,
    services: menu.services.filter(fits),
    packages: menu.packages.filter(one => fits(one) || one.services.some(fits)),
    memberships: menu.memberships.filter(fits),
  }
}

/** Whether her search has found anything. */
export const hasHit = (blocks: Block[], query: string): boolean =>
  blocks.some(({ type, entries }) => (type === 'addOns' ? entries.some(matcher(query)) : entries.length > 0))
