export { BusinessInfoScreen as default } from '@/components/auth/onboarding/business-info-screen'
