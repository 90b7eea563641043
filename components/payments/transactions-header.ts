import type { ReactNode } from 'react'
import { buildStackHeaderOptions } from '../ui/headers/stack-header'

/** Apart from the list, because the layouts of all stacks are read at the start of the app. */
export const transactionsHeader = (headerRight?: () => ReactNode) => ({
  ...buildStackHeaderOptions({ title: 'Transactions', headerTransparent: false, headerRight }),
  headerShadowVisible: false,
})
