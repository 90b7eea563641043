export { NotFoundScreen as default } from '@/components/ui/not-found-screen'
