export { ClientDetails as default } from '@/components/clients/client-details'
