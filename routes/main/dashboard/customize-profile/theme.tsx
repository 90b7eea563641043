export { ThemeScreen as default } from '@/components/profile/theme-screen'
