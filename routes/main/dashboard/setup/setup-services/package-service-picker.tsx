export { PackageServicePickerScreen as default } from '@/components/services/fields/services-picker'
