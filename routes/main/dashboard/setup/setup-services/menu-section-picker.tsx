export { MenuSectionPickerScreen as default } from '@/components/menu/fields/section-picker'
