import type { Keyboard } from './types'

export const keyboard: Keyboard = {
  fieldInUse: () => document.activeElement?.closest('input, textarea') ?? null,
  sparesInnerLists: true,
  // A browser takes all scrolling for a drag, even when it only brings a field into view, or when a search shortens a list.
  dismissMode: 'none',
}
