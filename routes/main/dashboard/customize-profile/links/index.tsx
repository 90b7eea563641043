export { LinksScreen as default } from '@/components/profile/links/links-screen'
