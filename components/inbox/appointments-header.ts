import type { ReactNode } from 'react'
import { buildStackHeaderOptions } from '../ui/headers/stack-header'

/** In a file of its own, because the header is loaded when the app starts and the list isn't. */
export const appointmentsHeader = (headerRight?: () => ReactNode) => ({
  ...buildStackHeaderOptions({ title: 'Appointments', headerTransparent: false, headerRight }),
  headerShadowVisible: false,
})
