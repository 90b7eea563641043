export { ServicesForm as default } from '@/components/menu/list/services-form'
