export { CustomizeProfileLayout as default } from '@/components/profile/customize-profile-layout'
