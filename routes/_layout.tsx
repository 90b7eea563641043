export { RootLayoutNav as default } from '@/components/start/root-layout'
