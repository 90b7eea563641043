export { UsernameScreen as default } from '@/components/profile/username-screen'
