export { Schedule as default } from '@/components/schedule/schedule'
