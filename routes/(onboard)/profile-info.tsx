export { ProfileInfoScreen as default } from '@/components/auth/onboarding/profile-info-screen'
