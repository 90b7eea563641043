export { TransactionDetailsScreen as default } from '@/components/payments/transaction-details-screen'
