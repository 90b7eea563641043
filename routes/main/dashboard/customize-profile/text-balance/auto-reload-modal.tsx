export { AutoReloadScreen as default } from '@/components/messages/auto-reload'
