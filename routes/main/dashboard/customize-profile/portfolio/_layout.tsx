export { PortfolioLayout as default } from '@/components/profile/portfolio/portfolio-layout'

/**
 * A photo's form that is opened by its address has the portfolio beneath it.
 */
export const unstable_settings = { initialRouteName: 'index' }
