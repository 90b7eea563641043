import { useSyncExternalStore } from 'react'
import { createStore } from '@/utils/store'

const query = createStore('')

/** The search field stands in the header, which the stack draws outside of the menu's screen. */
export const searchMenuFor = query.set

export const useMenuQuery = (): string => useSyncExternalStore(query.subscribe, query.get)
