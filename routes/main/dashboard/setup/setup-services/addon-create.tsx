export { AddOnCreateScreen as default } from '@/components/menu/forms/add-on-create'
