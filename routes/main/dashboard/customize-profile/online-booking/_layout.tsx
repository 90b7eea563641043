export { OnlineBookingLayout as default } from '@/components/rules/online-booking-layout'

/**
 * A screen that is opened here by its address has the index beneath it.
 */
export const unstable_settings = { initialRouteName: 'index' }
