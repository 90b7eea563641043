export { AddClient as default } from '@/components/clients/add-client'
