export { RootLayoutNav as default } from '@/components/start/root-layout'
export { Broken as ErrorBoundary } from '@/components/ui/screens/broken'
