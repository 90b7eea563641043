export { Clients as default } from '@/components/clients/clients'
