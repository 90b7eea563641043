import type { ReactNode } from 'react'
import { buildStackHeaderOptions } from '../ui/headers/stack-header'

/** In a file of its own, because the header is loaded when the app starts and the screens aren't. */
export const visitHeader = (title: string, headerRight?: () => ReactNode) => ({
  ...buildStackHeaderOptions({
    title,
    headerTransparent: false,
    headerRight,
    backFallbackPath: '/main/(tabs)/to-do',
  }),
  headerShadowVisible: false,
})
