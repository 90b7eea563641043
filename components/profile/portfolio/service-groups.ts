type Menu = {
  sections: { menu_id: number; name: string }[]
  services: { menu_id: number | null }[]
}

const others = 'Other Services'

/** Her services under the names of their sections, in alphabetical order. Those without a section come last. */
export function groupServices<Services extends Menu['services']>(
  { sections }: Pick<Menu, 'sections'>,
  services: Services,
): { title: string; services: Services[number][] }[] {
  const titleOf = (menuId: number | null) =>
    sections.find(({ menu_id }) => menu_id === menuId)?.name ?? others
  const titles = [...new Set(services.map(({ menu_id }) => titleOf(menu_id)))]
  return titles
    .sort((one, other) => Number(one === others) - Number(other === others) || one.localeCompare(other))
    .map(title => ({ title, services: services.filter(({ menu_id }) => titleOf(menu_id) === title) }))
}
