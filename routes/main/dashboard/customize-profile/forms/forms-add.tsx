export { FormsAddScreen as default } from '@/components/forms/form-editor'
