export { TextBalanceLayout as default } from '@/components/messages/text-balance-layout'

/**
 * A sheet that is opened by its address has the text balance beneath it.
 */
export const unstable_settings = { initialRouteName: 'index' }
