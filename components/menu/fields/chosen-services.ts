import type { ServiceRecord } from '@/services/menu/menu'

/** Names the first two chosen services, in the order of the menu. */
export function nameServices(
  services: Pick<ServiceRecord, 'service_id' | 'name'>[],
  chosen: number[],
): string {
  const names = services.filter(({ service_id }) => chosen.includes(service_id)).map(({ name }) => name)
  if (names.length === 0) return `${chosen.length} selected`
  const others = names.length > 2 ? ` + ${names.length - 2} more` : ''
  return names.slice(0, 2).join(', ') + others
}
