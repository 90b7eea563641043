export { ShareLayout as default } from '@/components/sharing/share-layout'
