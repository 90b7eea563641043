/** One block of a news text, such as a heading or a list. */
export type NewsBodyBlock =
  | { type: 'heading1' | 'heading2' | 'heading3' | 'quote' | 'paragraph'; text: string }
  | { type: 'unordered-list' | 'ordered-list'; items: string[] }

const heading = /^(#{1,3})\s+(.+)$/
const quote = /^>\s+(.+)$/
const lists = [
  { type: 'unordered-list', item: /^-\s+(.+)$/ },
  { type: 'ordered-list', item: /^\d+\.\s+(.+)$/ },
] as const

/** Whether a trimmed line starts a heading, a quote or a list item. */
const isNewsBodyMarker = (line: string): boolean => /^(#{1,3}|>|-|\d+\.)\s/.test(line)

/**
 * Reads headings ("#" to "###"), quotes (">"), lists ("-" and "1.") and paragraphs, whose lines are joined. A marker
 * only counts if a space follows. Everything else stays as typed.
 */
export function parseNewsBody(body: string): NewsBodyBlock[] {
  const lines = body.split(/\r?\n/).map(line => line.trim())
  const blocks: NewsBodyBlock[] = []
  let at = 0

  /** Takes lines from here on for as long as `read` returns a text. */
  const takeWhile = (read: (line: string) => string | undefined): string[] => {
    const taken: string[] = []
    for (; at < lines.length; at++) {
      const text = read(lines[at] ?? '')
      if (text === undefined) break
      taken.push(text)
    }
    return taken
  }

  while (at < lines.length) {
    const line = lines[at] ?? ''
    const [, marks, title] = line.match(heading) ?? []
    const [, quoted] = line.match(quote) ?? []
    const list = lists.find(({ item }) => item.test(line))
    if (marks && title) {
      blocks.push({ type: `heading${marks.length as 1 | 2 | 3}`, text: title })
      at++
    } else if (quoted) {
      blocks.push({ type: 'quote', text: quoted })
      at++
    } else if (list) {
      blocks.push({ type: list.type, items: takeWhile(one => one.match(list.item)?.[1]) })
    } else {
      const text = takeWhile(one => (one && !isNewsBodyMarker(one) ? one : undefined))
      if (text.length) blocks.push({ type: 'paragraph', text: text.join(' ') })
      // A blank line, or one that a stray character keeps from matching its marker.
      else at++
    }
  }
  return blocks
}

/** The same text without its layout, for a preview on a card. */
export const buildNewsPreviewText = (body: string): string =>
  parseNewsBody(body)
    .flatMap(block => ('items' in block ? block.items : block.text))
    .join(' ')
    .replace(/\s+/g, ' ')
    .trim()
