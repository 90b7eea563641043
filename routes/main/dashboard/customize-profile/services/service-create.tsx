export { ServiceCreateScreen as default } from '@/components/menu/forms/service-create'
