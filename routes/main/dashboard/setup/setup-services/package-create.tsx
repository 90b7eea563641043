export { PackageCreateScreen as default } from '@/components/menu/forms/package-create'
