export { TransactionFeeScreen as default } from '@/components/rules/transaction-fees'
