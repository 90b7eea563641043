/**
 * Puts some entries of a list in a new order. They swap places among themselves, and every other entry stays where it
 * is. Doing it twice changes nothing more.
 */
export function reorder<Entry, Id>(entries: Entry[], ids: Id[], idOf: (entry: Entry) => Id): Entry[] {
  const moved = ids.flatMap(id => entries.filter(entry => idOf(entry) === id)).values()
  return entries.map(entry => (ids.includes(idOf(entry)) ? (moved.next().value ?? entry) : entry))
}
