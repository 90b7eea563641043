export { NotFoundScreen as Gallery } from '../not-found-screen'
