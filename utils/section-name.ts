type Section = { menu_id: number; name: string }

const reserved = ['general', 'packages', 'memberships']
const plain = (name: string) => name.trim().toLowerCase()

export const isReserved = (name: string) => reserved.includes(plain(name))
export const isSameName = (one: string, other: string) => plain(one) === plain(other)

/** Why a section can't have this name; undefined if it can. A new section has no id yet. */
export function sectionNameProblem(name: string, sections: Section[], menuId?: number): string | undefined {
  if (!plain(name)) return 'Please enter a section name.'
  const others = sections.filter(({ menu_id }) => menu_id !== menuId).map(section => plain(section.name))
  if ([...reserved, ...others].includes(plain(name))) return 'This name is already in use.'
}
