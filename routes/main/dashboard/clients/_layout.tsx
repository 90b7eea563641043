export { ClientsLayout as default } from '@/components/clients/clients-layout'

// A sheet that is opened by its address has the list beneath it.
export const unstable_settings = { initialRouteName: 'index' }
