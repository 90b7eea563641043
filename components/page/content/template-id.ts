export type { TemplateId } from '@/constants/page/templates'
