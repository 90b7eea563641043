export { NotFoundScreen as ClientsPage } from '../../start/not-found-screen'
