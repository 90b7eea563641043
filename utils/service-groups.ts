const others = 'Other Services'

/** Her services under the names of their sections, in alphabetical order. Those without a section come last. */
export function groupServices<Service extends { menu_id: number | null }>({
  sections,
  services,
}: {
  sections: { menu_id: number; name: string }[]
  services: Service[]
}): { title: string; services: Service[] }[] {
  const titleOf = (menuId: number | null) =>
    sections.find(({ menu_id }) => menu_id === menuId)?.name ?? others
  const titles = [...new Set(services.map(({ menu_id }) => titleOf(menu_id)))]
  return titles
    .sort((one, other) => Number(one === others) - Number(other === others) || one.localeCompare(other))
    .map(title => ({ title, services: services.filter(({ menu_id }) => titleOf(menu_id) === title) }))
}
