import { createContext, type RefObject, use } from 'react'
import type { View } from 'react-native'
import type { MenuBlock } from '@/services/menu/sections'
import type { Menu, MenuEntry } from '@/services/menu/whole-menu'

export type EntryOptions = { type: MenuBlock['type']; entry: MenuEntry; button: RefObject<View | null> }

type Shared = Pick<Menu, 'isStudent' | 'addOns' | 'addOnIds'> & {
  /** Opens the menu of one entry beside its button. */
  showOptions(options: EntryOptions): void
  rename(section: MenuBlock): void
}

export const ListContext = createContext<Shared | null>(null)

/** What the parts of the list share. It changes rarely, so that a drag or a search draws only what it moves. */
export function useListContext(): Shared {
  const shared = use(ListContext)
  if (!shared) throw new Error('This can only be drawn inside the list of the menu.')
  return shared
}

/** Blocks that needn't draw their cards, by `menu_id`, and how much room these take. */
export const FarBlocks = createContext<ReadonlyMap<number, number>>(new Map())
