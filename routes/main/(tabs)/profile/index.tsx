export { ProfileScreen as default } from '@/components/page/profile-tab/profile-screen'
