export { SuggestedSetup as default } from '@/components/setup/suggested-setup'
