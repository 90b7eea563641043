import type { Keyboard } from './types'

export const keyboard: Keyboard = {
  fieldInUse: () => document.activeElement?.closest('input, textarea') ?? null,
  sparesInnerLists: true,
}
