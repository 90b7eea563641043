/**
 * Puts some entries of a list in a new order: they share out the places that they held, and every other entry keeps
 * its own. Done again, it changes nothing.
 */
export function reorder<Entry, Id>(entries: Entry[], ids: Id[], idOf: (entry: Entry) => Id): Entry[] {
  const moved = ids.flatMap(id => entries.filter(entry => idOf(entry) === id)).values()
  return entries.map(entry => (ids.includes(idOf(entry)) ? (moved.next().value ?? entry) : entry))
}
