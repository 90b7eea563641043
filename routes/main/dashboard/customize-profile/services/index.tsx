export { ServicesForm as default } from '@/components/services/list/services-form'
