type Service = { service_id: number; name: string }

const known = 24
const most = 6

/** Names for a charge without an appointment: "Walk-in", what she does most, then the rest of her menu in its order. */
export function suggestChargeNames(services: Service[], use: Map<number, number>): string[] {
  const first = services.slice(0, known)
  const usedOften = first
    .filter(({ service_id }) => use.has(service_id))
    .sort((one, other) => (use.get(other.service_id) ?? 0) - (use.get(one.service_id) ?? 0))
  const names = ['Walk-in', ...[...usedOften, ...first].map(({ name }) => name.trim())].filter(Boolean)
  const isFirst = (name: string, place: number) =>
    names.findIndex(other => other.toLowerCase() === name.toLowerCase()) === place
  return names.filter(isFirst).slice(0, most)
}
