export { PackageCreateScreen as default } from '@/components/services/forms/package-create'
