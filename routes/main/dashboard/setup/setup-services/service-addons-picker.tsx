export { ServiceAddonsPickerScreen as default } from '@/components/services/fields/add-ons-picker'
