/** The name for somebody who pays her but isn't in her client book. */
export const walkIn = 'Walk-in Client'

/** What people type for letters that can't be split into a plain letter and an accent. */
const plainLetters: Record<string, string> = {
  æ: 'ae',
  œ: 'oe',
  ß: 'ss',
  đ: 'd',
  ð: 'd',
  ı: 'i',
  ł: 'l',
  ø: 'o',
  þ: 'th',
}

/** A name the way people type it when they search: "zoe" for "Zoë". */
export function toSearchText(name: string): string {
  const lower = name.trim().toLowerCase()
  // Most names are plain, and every letter she types searches a book of thousands.
  if (/^[ -~]*$/.test(lower)) return lower
  return lower
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .replace(/[æœßđðıłøþ]/g, letter => plainLetters[letter] ?? letter)
}

/** Sorts by name, ignoring case and accents. */
export function sortByName<Item>(items: Item[], nameOf: (item: Item) => string): Item[] {
  return items
    .map(item => ({ item, name: toSearchText(nameOf(item)) }))
    .sort((a, b) => (a.name < b.name ? -1 : Number(a.name > b.name)))
    .map(({ item }) => item)
}

/** "Maria Ruiz" for "Maria del Carmen Ruiz". */
export function firstAndLast(name: string): string {
  const words = name.split(' ').filter(Boolean)
  return words.length > 2 ? `${words[0]} ${words.at(-1)}` : words.join(' ')
}

/** The initials of a name in capitals, no more than `most` of them. */
export const getInitials = (name: string, most: number) =>
  name
    .split(' ')
    .flatMap(word => [...word].slice(0, 1))
    .slice(0, most)
    .join('')
    .toUpperCase()
