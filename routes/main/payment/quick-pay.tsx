export { QuickPay as default } from '@/components/checkout/quick-pay-screen'
