export { AddOnCreateScreen as default } from '@/components/services/forms/add-on-create'
