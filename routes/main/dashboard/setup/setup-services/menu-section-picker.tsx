export { MenuSectionPickerScreen as default } from '@/components/services/fields/section-picker'
