export { SetupAddress as default } from '@/components/setup/setup-address'
