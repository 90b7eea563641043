export { LinksStack as default } from '@/components/profile/links/links-stack'

/**
 * A link's form that is opened by its address has the links beneath it.
 */
export const unstable_settings = { initialRouteName: 'index' }
