export { ServicesStack as default } from '@/components/services/services-stack'

export const unstable_settings = { initialRouteName: 'index' }
