import type { ReactNode } from 'react'
import { buildStackHeaderOptions } from '../ui/headers/stack-header'

/** In a file of its own, because the header is loaded when the app starts and the list isn't. */
export const transactionsHeader = (headerRight?: () => ReactNode) => ({
  ...buildStackHeaderOptions({ title: 'Transactions', headerTransparent: false, headerRight }),
  headerShadowVisible: false,
})
