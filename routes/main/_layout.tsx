export { MainLayout as default } from '@/components/navigation/main-layout'
