export { MembershipsScreen as default } from '@/components/memberships/memberships-screen'
