export { EditPortfolio as default } from '@/components/profile/portfolio/edit-portfolio'
