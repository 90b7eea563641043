export { NotFoundScreen as Gallery } from '../start/not-found-screen'
