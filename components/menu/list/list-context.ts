import { createContext, type RefObject, use } from 'react'
import type { View } from 'react-native'
import type { MenuBlock } from '@/services/menu/sections'
import type { Menu, MenuEntry } from '@/services/menu/whole-menu'

export type EntryOptions = { type: MenuBlock['type']; entry: MenuEntry; button: RefObject<View | null> }

type Shared = Pick<Menu, 'isStudent' | 'addOns' | 'addOnIds'> & {
  /** Opens the options of an entry beside its button. */
  showOptions(options: EntryOptions): void
  rename(section: MenuBlock): void
}

export const ListContext = createContext<Shared | null>(null)

/** Shared by all parts of the list. It rarely changes, so a drag or a search doesn't redraw the whole list. */
export function useListContext(): Shared {
  const shared = use(ListContext)
  if (!shared) throw new Error('This can only be drawn inside the list of the menu.')
  return shared
}

/** The height of the cards in blocks that are too far away to be drawn, by `menu_id`. */
export const FarBlocks = createContext<ReadonlyMap<number, number>>(new Map())
