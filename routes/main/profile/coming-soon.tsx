export { ComingSoonModal as default } from '@/components/page/editor/coming-soon-modal'
