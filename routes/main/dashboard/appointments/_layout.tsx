export { AppointmentsLayout as default } from '@/components/inbox/appointments-layout'

// A sheet that is opened by its address has the list beneath it.
export const unstable_settings = { initialRouteName: 'index' }
