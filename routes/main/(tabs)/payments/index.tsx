export { PaymentsPage as default } from '@/components/payments/payments-page'
