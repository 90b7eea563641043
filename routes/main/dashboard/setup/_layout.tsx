export { SetupRootLayout as default } from '@/components/setup/setup-stack'

/**
 * A step that is opened by its address has the setup guide beneath it.
 */
export const unstable_settings = { initialRouteName: 'index' }
