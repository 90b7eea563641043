export { PackageServicePickerScreen as default } from '@/components/menu/fields/services-picker'
