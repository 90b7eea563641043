export { FormsStack as default } from '@/components/forms/forms-stack'

/**
 * A form editor that is opened by its address has the booking form beneath it.
 */
export const unstable_settings = { initialRouteName: 'index' }
