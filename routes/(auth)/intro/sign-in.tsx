export { AuthScreen as default } from '@/components/auth/email-sign-in'
