export { SetupServicesLayout as default } from '@/components/setup/services/setup-services-stack'

/**
 * A form or picker that is opened by its address has the setup of services beneath it.
 */
export const unstable_settings = { initialRouteName: 'index' }
