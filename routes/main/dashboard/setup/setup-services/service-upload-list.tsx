export { ServiceUploadListScreen as default } from '@/components/menu/import/upload-list'
