/** The letters of some words are wider or higher than those of others. In points, for a box of `usualWidth`. */
const sizes: [fontSize: number, height: number, words: string][] = [
  [72, 80, 'nails'],
  [70, 80, 'cuts hair skin locs perms gels sets lifts tints henna gems'],
  [66, 80, 'tattoos threads'],
  [60, 80, 'lashes brows tans waxes facials'],
  [60, 76, 'beauty'],
  [58, 78, 'braids'],
  [56, 80, 'piercings'],
  [56, 76, 'glams'],
  [52, 72, 'injections films fashion'],
  [
    50,
    70,
    'massages highlights designs makeup colored styled socials shoots content acrylics sugars sprays sweets chains whitenings',
  ],
  [48, 68, 'extensions services portraits threadings whitening polished shimmers sparkles'],
  [46, 66, 'photos'],
  [42, 82, 'photography'],
  [42, 68, 'laminations'],
]

const sizeOfWord = new Map(
  sizes.flatMap(([fontSize, height, words]) => words.split(' ').map(word => [word, { fontSize, height }])),
)

export const usualWidth = 178

/** How the word for what she does is written in a box of this width. */
export function fitServiceWord(word: string, width: number) {
  const scale = (width || usualWidth) / usualWidth
  const text = word.trim() || 'Services'
  const known = sizeOfWord.get(text.toLowerCase())
  if (!known) {
    const fontSize = Math.round(60 * scale)
    return { text, fontSize, height: Math.round(1.1 * fontSize) }
  }
  return {
    text: text.charAt(0).toUpperCase() + text.slice(1).toLowerCase(),
    fontSize: Math.round(known.fontSize * scale),
    height: Math.round(known.height * scale),
  }
}
