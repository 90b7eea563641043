export { TextSettingsScreen as default } from '@/components/messages/text-settings'
