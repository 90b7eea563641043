export { TippingSettingsScreen as default } from '@/components/rules/tipping-settings'
