export { ProfileLayout as default } from '@/components/page/editor/profile-layout'

/** A sheet that is opened by its address has the editor beneath it. */
export const unstable_settings = { initialRouteName: 'edit-mode' }
