export { SetupServices as default } from '@/components/setup/services/setup-services'
