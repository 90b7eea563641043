export { ImportContacts as default } from '@/components/clients/import-contacts'
