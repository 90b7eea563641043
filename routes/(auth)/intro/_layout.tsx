export { SignInLayout as default } from '@/components/auth/intro-stack'

/**
 * A sign-in screen that is opened by its address has the intro beneath it.
 */
export const unstable_settings = { initialRouteName: 'index' }
