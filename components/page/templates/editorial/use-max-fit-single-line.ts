import { useBlockWidth } from './block'

type Line = { text: string; minPx: number; maxPx: number }

/** A font size at which a line of text roughly fills the width of a block. */
export const useMaxFitSingleLine = (line: Line) => fitSingleLine({ ...line, width: useBlockWidth() })

/** Reckons with letters that are 0.6 times as wide as high, in steps of half a point. */
export function fitSingleLine({ text, minPx, maxPx, width }: Line & { width: number }): number {
  if (!text) return minPx
  const size = Math.floor((2 * (width - 24)) / (0.6 * text.length)) / 2
  return Math.min(maxPx, Math.max(minPx, size))
}
