export { ServiceUploadListScreen as default } from '@/components/services/import/upload-list'
