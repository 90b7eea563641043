export { PhoneVerificationScreen as default } from '@/components/auth/onboarding/phone-verification-screen'
