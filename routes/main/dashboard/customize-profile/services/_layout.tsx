export { ServicesStack as default } from '@/components/menu/services-stack'

/**
 * An editor that is opened by its address has the list of services beneath it.
 */
export const unstable_settings = { initialRouteName: 'index' }
