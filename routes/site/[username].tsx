export { ClientsPage as default } from '@/components/page/clients-page'
