export { TransactionsPage as default } from '@/components/payments/transactions-page'
