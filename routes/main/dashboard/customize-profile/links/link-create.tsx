export { LinkCreateScreen as default } from '@/components/profile/links/link-form'
