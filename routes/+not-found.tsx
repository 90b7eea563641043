export { NotFoundScreen as default } from '@/components/start/not-found-screen'
