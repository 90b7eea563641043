export { ExperienceLevelScreen as default } from '@/components/auth/onboarding/experience-level-screen'
