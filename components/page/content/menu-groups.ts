import type { TemplateId } from '@/constants/page/templates'
import type { Offers } from '@/services/page/offers'
import { type MenuItem, toAddOnItem, toMembershipItem, toPackageItem, toServiceItem } from './menu-items'

type MenuGroup = { name: string; items: MenuItem[] }

const [general, packages, memberships, addOns] = ['General', 'Packages', 'Memberships', 'Add-ons'] as const

type Order = {
  /** These come after all other groups, unless they stand at the section of their name. */
  ending: string[]
  /** Those that come last wherever their section is. */
  always: string[]
}

const servicesFirst: Order = {
  ending: [memberships, packages, addOns],
  always: [packages, addOns],
}

const orders: Record<TemplateId, Order> = {
  default: { ending: [packages, memberships, addOns], always: [] },
  glam: { ending: [packages, memberships, addOns], always: [packages, addOns] },
  minimalist: servicesFirst,
  editorial: servicesFirst,
}

/**
 * Her menu under the names of its sections. No name comes twice: services that she keeps in a section "Memberships"
 * stand before the memberships.
 */
export function groupMenu(menu: Offers, template: TemplateId): MenuGroup[] {
  const names = new Map(menu.menuSections.map(({ menu_id, name }) => [menu_id, name]))
  const sectionOf = ({ menu_id }: { menu_id: number | null }) =>
    (menu_id !== null && names.get(menu_id)) || general

  const groups = new Map<string, MenuItem[]>()
  const add = (name: string, item: MenuItem) => {
    const items = groups.get(name)
    if (items) items.push(item)
    else groups.set(name, [item])
  }
  // Only the glam template lists services and packages together.
  const isMixed = template === 'glam'
  for (const service of menu.services) {
    const name = sectionOf(service)
    add(name === packages && !isMixed ? general : name, toServiceItem(service, template))
  }
  for (const one of menu.packages) add(isMixed ? sectionOf(one) : packages, toPackageItem(one, template))
  for (const one of menu.memberships) add(memberships, toMembershipItem(one, template))
  for (const one of menu.addOns) add(addOns, toAddOnItem(one, template))

  const { ending, always } = orders[template]
  const order = new Set([
    ...sortSections(menu.menuSections).filter(name => !always.includes(name)),
    ...[...groups.keys()].filter(name => !ending.includes(name)),
    ...ending,
  ])
  return [...order].flatMap(name => {
    const items = groups.get(name)
    return items ? { name, items } : []
  })
}

/** The names of the sections. Those without a number come last. */
const sortSections = (sections: Offers['menuSections']) =>
  [...sections]
    .sort(
      (one, other) =>
        (one.order_number ?? Infinity) - (other.order_number ?? Infinity) ||
        one.name.localeCompare(other.name),
    )
    .map(({ name }) => name || general)

/** Her whole menu in one list, without sections. */
export const listMenu = (menu: Offers, template: TemplateId): MenuItem[] => [
  ...menu.services.map(one => toServiceItem(one, template)),
  ...menu.memberships.map(one => toMembershipItem(one, template)),
  ...menu.packages.map(one => toPackageItem(one, template)),
  ...menu.addOns.map(one => toAddOnItem(one, template)),
]
