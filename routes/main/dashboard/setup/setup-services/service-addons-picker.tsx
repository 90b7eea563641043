export { ServiceAddonsPickerScreen as default } from '@/components/menu/fields/add-ons-picker'
