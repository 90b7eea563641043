/** Somebody who pays her and isn't in her book. */
export const walkIn = 'Walk-in Client'

/** Letters that aren't made of a plain one and an accent, as people type them. */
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

/** A name as people type it when they look for it: "zoe" for "Zoë". */
export function toSearchText(name: string): string {
  const lower = name.trim().toLowerCase()
  // Most names are plain, and a book of thousands is gone through with every letter that she types.
  if (/^[ -~]*$/.test(lower)) return lower
  return lower
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .replace(/[æœßđðıłøþ]/g, letter => plainLetters[letter] ?? letter)
}

/** By name, whatever the letters' case and accents. */
export function sortByName<Item>(items: Item[], nameOf: (item: Item) => string): Item[] {
  return items
    .map(item => ({ item, name: toSearchText(nameOf(item)) }))
    .sort((a, b) => (a.name < b.name ? -1 : Number(a.name > b.name)))
    .map(({ item }) => item)
}

/** The first letter of each word, at most that many. */
export const getInitials = (name: string, most: number) =>
  name
    .split(' ')
    .flatMap(word => [...word].slice(0, 1))
    .slice(0, most)
    .join('')
    .toUpperCase()
