export { ServiceCreateScreen as default } from '@/components/services/forms/service-create'
