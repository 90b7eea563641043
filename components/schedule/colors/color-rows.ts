import { type ColoredEntry, colorKeyOf } from '@/hooks/data/color-settings'
import type { ColorKey } from '@/services/menu/colors'
import type { Menu } from '@/services/menu/whole-menu'

/** Something that can have a colour: a section, or a single service or package. */
export type ColorRow = { name: string; keys: ColorKey[]; colorId: number | null }

/** What she can give a colour. Services that belong to a school aren't hers to change. */
export function colorRows({ isStudent, sections, services, packages }: Menu, bySection: boolean): ColorRow[] {
  const own = isStudent ? [] : services
  const row = (name: string, entries: ColoredEntry[]) => ({
    name,
    keys: entries.map(colorKeyOf),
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
