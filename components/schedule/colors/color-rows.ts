import { type Coloring, type ColorKey, packageKey } from '@/services/menu/colors'
import type { PackageRecord, ServiceRecord } from '@/services/menu/menu'
import type { Menu } from '@/services/menu/whole-menu'

/** Something that can have a colour: a section, or a single service or package. */
export type ColorRow = { name: string; keys: ColorKey[]; colorId: number | null }

type Entry = ServiceRecord | PackageRecord

const keyOf = (entry: Entry): ColorKey =>
  'package_id' in entry ? packageKey(entry.package_id) : String(entry.service_id)

/** What she can give a colour. Services that belong to a school aren't hers to change. */
export function colorRows({ isStudent, sections, services, packages }: Menu, bySection: boolean): ColorRow[] {
  const own = isStudent ? [] : services
  const row = (name: string, entries: Entry[]) => ({
    name,
    keys: entries.map(keyOf),
    colorId: entries[0]?.appointment_color ?? null,
  })
  if (!bySection) return [...own, ...packages].map(entry => row(entry.name, [entry]))
  return [
    ...sections.map(({ menu_id, name }) =>
      row(
        name,
        own.filter(service => service.menu_id === menu_id),
      ),
    ),
    row('Packages', packages),
  ].filter(({ keys }) => keys.length > 0)
}

/** Returns the menu with new colours for some of its entries. */
export function withColoring(menu: Menu, keys: ColorKey[], coloring: Coloring): Menu {
  const recolor = <One extends Entry>(entry: One): One =>
    keys.includes(keyOf(entry)) ? { ...entry, ...coloring } : entry
  return { ...menu, services: menu.services.map(recolor), packages: menu.packages.map(recolor) }
}
