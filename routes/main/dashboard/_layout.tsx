export { DashboardStack as default } from '@/components/navigation/dashboard-stack'
