export { PortfolioCreateScreen as default } from '@/components/profile/portfolio/portfolio-create'
