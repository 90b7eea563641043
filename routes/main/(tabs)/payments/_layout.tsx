export { PaymentsStack as default } from '@/components/navigation/payments-stack'

// A sheet that is opened by its address has her balance beneath it.
export const unstable_settings = { initialRouteName: 'index' }
