export { TabLayout as default } from '@/components/navigation/tab-layout'
