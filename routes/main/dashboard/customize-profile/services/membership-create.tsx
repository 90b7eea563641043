export { MembershipCreateScreen as default } from '@/components/menu/forms/membership-create'
