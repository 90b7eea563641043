export { MembershipCreateScreen as default } from '@/components/services/forms/membership-create'
