export { EditModeScreen as default } from '@/components/page/editor/edit-mode-screen'
