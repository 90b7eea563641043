export { ProfileInfoScreen as default } from '@/components/profile/profile-info-screen'
