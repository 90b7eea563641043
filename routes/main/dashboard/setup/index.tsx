export { SetupGuide as default } from '@/components/setup/setup-guide'
