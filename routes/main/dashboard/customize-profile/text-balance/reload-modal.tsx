export { TopUpScreen as default } from '@/components/messages/top-up'
